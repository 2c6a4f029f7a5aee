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
/// The hero with all that it wears, beside everything that the player has. It follows the save: whoever changes something need not tell it.
/// </summary>
[InLobby]
public sealed class UIPageLobbyEquipNew : UIPage, IShowsPurchases
{
    public required UIPlayer player;
    public required CanvasGroup wearer;   // the hero, its job and stars, and what leads to its numbers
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

    /// <summary>What the page shows when it opens next.</summary>
    public InventoryTabType StartTab { get => CurrentTabType; set => CurrentTabType = value; }

    /// <summary>Tells about what was tapped in the list.</summary>
    public UIInventoryItemInfo ItemInfoTop => inventoryItemInfoTop;

    /// <summary>Tells about what is worn.</summary>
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
        (wearer.Opacity, wearer.TakesTouches) = IsItemInfoOpen ? (0, false) : (1, true);   // what is told about something takes its place
        if (ItemInfoTop is { Entity.ActiveInHierarchy: true, hero: { } besideInfo })
            besideInfo.IsVisible = !ItemInfoBottom.Entity.ActiveSelf;
    }

    public void SetUp(InventoryTabType tabType)
    {
        pictured = default;
        ShowHero();
        inventoryTabGroup.SetUp(tabType);   // which fills the list
    }

    /// <summary>Shows what the player has now. Nobody needs to ask for it after a change of the save.</summary>
    public void Refresh()
    {
        if (!Entity.ActiveInHierarchy)
            return;   // it is filled when it opens
        ShowHero();
        inventoryGridGroup.Refresh();
        ItemInfoTop.Reload();
        ItemInfoBottom.Reload();
    }

    public void RefreshPurchases() => Refresh();

    public void RefreshRedDots()
    {
        weaponRedDot.SetActive(UIInventoryGridMovingWeapon.CanLevelUpAny());
        equipRedDot.SetActive(UIInventoryGridEquip.CanLevelUpAll());
        weaponUpgradeRedDot.SetActive(UIPopupMovingWeaponUpgrade.CanUpgradeEquipped());
        relicEquipRedDot.SetActive(UIInventoryGridRelic.CanEquipAnyRelic(Data.SelectedHero) || UIRedDot.Relic());
        newHeroRedDot.SetActive(Data.GetLobby().GetInventory().GetHeroItems().Any(item => item.IsNew()));
        runeRedDot.SetActive(UIInventoryGridRune.CanCombineAny());
    }

    /// <summary>What was told about has been dealt with.</summary>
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

    /// <summary>Whether the bar of the lobby lies above the page.</summary>
    public void ShowBar(bool isShown) => ViewOrder.Raise(this, isShown ? ViewOrder.Backdrop : ViewOrder.Bubble);

    public void PlayEquipSound()
    {
        equipSound.PlayUiSound(true);
        hero.Hop();
    }

    public void PlayEquipEffect(EquipCategory category) => heroEquipSlots.PlayEquipEffect(category);

    public void PlayRelicEquipEffect(int slot) => heroRelicSlots.PlayEquipEffect(slot);

    public void PlayRuneEquipEffect(EquipCategory category) => heroRuneSlots.PlayEquipEffect(category);

    // All but the list, whatever has changed: what one thing costs another may need.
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

    // Only when it is another one: all pictures of heroes have one painter, and a popup may need him now.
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
