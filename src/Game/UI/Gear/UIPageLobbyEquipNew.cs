using Engine.UI;
using Game.Play.Purchases;
using Game.Sound;
using Game.UI.Common;
using Game.UI.Gear.Companions;
using Game.UI.Gear.Heroes;
using Game.UI.Gear.Inventory;
using Game.UI.Gear.Panels;
using Game.UI.Gear.Slots;
using Game.UI.Gear.Stats;
using Game.UI.Store.Packages;
using Game.UI.Widgets;

namespace Game.UI.Gear;

/// <summary>
/// The page with the hero's gear, beside the list of all things that the player owns. It updates itself when the saved game changes, so other views need not
/// refresh it.
/// </summary>
[InLobby]
public sealed class UIPageLobbyEquipNew : UIPage, IShowsPurchases
{
    public required UIPlayer player;
    public required CanvasGroup wearer;   // the hero's picture with job and stars, and the buttons for stats
    public required UIHeroPicture hero;
    public required UIItemStarGroup uiStar;
    public required UIJob uiJob;
    public required UIHeroEquipSlot heroEquipSlots;
    public required UIHeroRelicSlot heroRelicSlots;
    public required UIHeroRuneSlot heroRuneSlots;
    public required UISideMenuEquipPackage bubbleEquipPackage;
    public required UIInventoryTabGroup inventoryTabGroup;
    public required UIInventoryGridGroup inventoryGridGroup;
    public required UIInventoryItemInfo inventoryItemInfoTop;
    public required UIInventoryItemInfo inventoryItemInfoBotton;
    public required UIRelicSelectMode relicSelectMode;
    public required UIRuneSelectMode runeSelectMode;
    public required Button btnHeroDetail;
    public required Button btnSecondaryStats;
    public required Button btnMovingWeaponUpgrade;
    public required Entity weaponRedDot;
    public required Entity equipRedDot;
    public required Entity weaponUpgradeRedDot;
    public required Entity relicEquipRedDot;
    public required Entity newHeroRedDot;
    public required Entity runeRedDot;

    private ASound equipSound = null!;
    private (int Hero, long Companion) pictured;

    public InventoryTabType CurrentTabType { get; private set; } = InventoryTabType.MovingWeapon;

    /// <summary>The tab that the page will show the next time it opens.</summary>
    public InventoryTabType StartTab { get => CurrentTabType; set => CurrentTabType = value; }

    /// <summary>The details of the thing that was tapped in the list.</summary>
    public UIInventoryItemInfo ItemInfoTop => inventoryItemInfoTop;

    /// <summary>The details of the thing that the hero wears.</summary>
    public UIInventoryItemInfo ItemInfoBottom => inventoryItemInfoBotton;

    public bool IsItemInfoOpen => ItemInfoTop.Entity.ActiveSelf || ItemInfoBottom.Entity.ActiveSelf;

    private static DataBase Data => DataBase.Current;

    protected override void Init()
    {
        base.Init();
        ShowBar(true);
        equipSound = SoundKit.AddSound(Entity, nameof(UIPageLobbyEquipNew), "equipSound");
        equipSound.enablePlaySound = false;
        CloseInfo();
        btnHeroDetail.Clicked += () => this.GetUIManager().FindPopup<UIPopupHeroDetail>()?.Open();
        btnSecondaryStats.Clicked += () => this.GetUIManager().FindPopup<UIPopupStatsSecondaryInfo>()?.Open();
        btnMovingWeaponUpgrade.Clicked += OnClickMovingWeaponUpgrade;
        inventoryTabGroup.OnTab += OnTabChanged;
        ItemInfoTop.Closed += inventoryGridGroup.ChooseNothing;
        relicSelectMode.onSelect += OnRelicSlotSelected;
        runeSelectMode.onSelect += OnRuneSlotSelected;
        Entity.Add(new SaveWatch(Refresh));
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        TrackingEvents.LogNumberedStep(this.GetTracking(), "equipment:open");
    }

    protected override void Fill()
    {
        relicSelectMode.Close();
        runeSelectMode.Close();
        SetUp(CurrentTabType);
    }

    protected override void Tick(float deltaTime)
    {
        (wearer.Opacity, wearer.TakesTouches) = IsItemInfoOpen ? (0, false) : (1, true);   // the details of a thing are shown in place of the hero
        if (ItemInfoTop is { Entity.ActiveInHierarchy: true, hero: { } besideInfo })
            besideInfo.IsVisible = !ItemInfoBottom.Entity.ActiveSelf;
    }

    public void SetUp(InventoryTabType tabType)
    {
        pictured = default;
        ShowHero();
        inventoryTabGroup.SetUp(tabType);   // choosing the tab also fills the list
    }

    /// <summary>Updates the page. It calls this method by itself after each change of the saved game.</summary>
    public void Refresh()
    {
        if (!Entity.ActiveInHierarchy)
            return;   // a closed page needs no update, as it is filled when it opens
        ShowHero();
        inventoryGridGroup.Refresh();
        ItemInfoTop.Reload();
        ItemInfoBottom.Reload();
    }

    public void RefreshPurchases() => Refresh();

    public void RefreshRedDots()
    {
        weaponRedDot.SetActive(UIInventoryGridMovingWeapon.CanLevelUpAny() || Data.GetLobby().GetEquipment().FindBetterCompanion().IsValid());
        equipRedDot.SetActive(UIInventoryGridEquip.CanLevelUpAll());
        weaponUpgradeRedDot.SetActive(UIPopupMovingWeaponUpgrade.CanUpgradeEquipped());
        relicEquipRedDot.SetActive(UIInventoryGridRelic.CanEquipAnyRelic(Data.SelectedHero) || UIRedDot.Relic());
        newHeroRedDot.SetActive(Data.GetLobby().GetInventory().GetHeroItems().Any(item => item.IsNew()));
        runeRedDot.SetActive(UIInventoryGridRune.CanCombineAny());
    }

    /// <summary>Closes the details of the chosen thing and of the worn one.</summary>
    public void CloseInfo()
    {
        ItemInfoTop.Close();
        ItemInfoBottom.Close();
    }

    public void EnterRelicSelectMode(int relicId)
    {
        CloseInfo();
        relicSelectMode.Open();
        relicSelectMode.SetUp(relicId);
    }

    public void EnterRuneSelectMode(int runeId)
    {
        CloseInfo();
        runeSelectMode.Open();
        runeSelectMode.SetUp(runeId);
    }

    /// <summary>Shows the lobby's tabs above this page, or hides them behind it.</summary>
    public void ShowBar(bool isShown) => ViewOrder.Raise(this, isShown ? ViewOrder.Backdrop : ViewOrder.Bubble);

    public void PlayEquipSound()
    {
        equipSound.PlayUiSound(true);
        hero.Hop();
    }

    public void PlayEquipEffect(EquipCategory category) => heroEquipSlots.PlayEquipEffect(category);

    public void PlayRelicEquipEffect(int slot) => heroRelicSlots.PlayEquipEffect(slot);

    public void PlayRuneEquipEffect(EquipCategory category) => heroRuneSlots.PlayEquipEffect(category);

    // Updates everything except the list. Needed after any change: what was paid for one thing may now be missing for another.
    private void ShowHero()
    {
        var heroId = Data.SelectedHero;
        var row = Data.Tables.FindHeroNew(heroId);
        player.SetUp();
        ShowPicture((heroId, Data.GetLobby().GetEquipment().GetEquipped(EquipCategory.MovingWeapon)));
        uiJob.SetJob(row.Job);
        uiStar.SetUp(Data.GetLobby().GetHeroDatas().GetHero(heroId).GetStar(), AbilityQueries.GetMaxStar(Data.Tables, heroId));
        heroEquipSlots.SetUp();
        heroRuneSlots.SetUp();
        heroRelicSlots.SetUp(heroId);
        bubbleEquipPackage.SetUp();
        RefreshRedDots();
    }

    // Shows the hero's picture again only if the hero or the companion has changed, because all pictures of heroes are drawn by the same object, which a
    // popup may need now.
    private void ShowPicture((int Hero, long Companion) wanted)
    {
        if (pictured == wanted)
            return;
        pictured = wanted;
        hero.Show(wanted.Hero);
    }

    private void OnTabChanged(UIInventoryTab tab)
    {
        CurrentTabType = tab.Type;
        inventoryGridGroup.SetUp(tab.Type);
        CloseInfo();
        heroEquipSlots.Entity.SetActive(tab.Type != InventoryTabType.Rune);
        heroRuneSlots.Entity.SetActive(tab.Type == InventoryTabType.Rune);
    }

    private void OnRelicSlotSelected(int slot)
    {
        PlayEquipSound();
        PlayRelicEquipEffect(slot);
    }

    private void OnRuneSlotSelected(EquipCategory category)
    {
        PlayEquipSound();
        PlayRuneEquipEffect(category);
    }

    private void OnClickMovingWeaponUpgrade()
    {
        if (!Data.GetLobby().GetInventory().GetMovingWeaponItems().Any())
            this.GetUIManager().ShowToast(RowText.GetText("NotEnoughMovingWeapon"));
        else
            this.GetUIManager().FindPopup<UIPopupMovingWeaponUpgrade>()?.Open();
    }
}
