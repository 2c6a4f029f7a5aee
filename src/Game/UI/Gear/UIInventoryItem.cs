using System.Globalization;
using Engine.UI;
using Game.UI.Widgets;

namespace Game.UI.Gear;

/// <summary>
/// The cell of a thing, with all marks if the player owns it, or only with its picture. Open the cell before you fill it: that removes what was shown before.
/// </summary>
public sealed class UIInventoryItem : UIObject
{
    private const string Greyed = "_B";

    public required UIIcon icon;
    public required Text txtLevel;
    public required Text txtAmount;
    public required Bar gauge;
    public required Text txtGauge;
    public required UIGrade grade;
    public required UIGrade gradeDisable;
    public required UIItemStar star;
    public required UIItemStar starBG;
    public required Entity equipped;
    public required Entity probe;
    public required Entity newItem;
    public required Entity levelUpRedDot;
    public required Entity better;   // marks the companion with which the hero would be strongest
    public required Entity chosen;
    public required Button button;

    private long uid;
    private int id;

    /// <summary>Raised when the cell is tapped, with the uid and the id of the thing. The uid is 0 if the player does not own it.</summary>
    public event Action<long, int>? OnSelect;

    /// <summary>Identifies this thing in the player's inventory; 0 if the player does not own it.</summary>
    public long Uid => uid;

    public bool HasUid => uid > 0;

    public int ItemId => id;

    /// <summary>Whether the cell has a frame, which tells that its details are shown.</summary>
    public bool IsChosen { get => chosen.ActiveSelf; set => chosen.SetActive(value); }

    private static DataBase Data => DataBase.Current;

    protected override void Init() => button.Clicked += OnClick;

    protected override void OnOpen()
    {
        base.OnOpen();
        (uid, id) = (0, 0);
        txtLevel.Entity.SetActive(false);
        txtAmount.Entity.SetActive(false);
        gauge.Entity.SetActive(false);
        txtGauge.Entity.SetActive(false);
        star.Close();
        starBG.Close();
        HideMarkers();
    }

    /// <summary>Shows one of the player's things, or closes if the player has none with this uid.</summary>
    public void SetUp(long itemUid)
    {
        var item = Data.GetLobby().GetInventory().FindItemByUid(itemUid);
        if (!item.IsValid())
        {
            uid = itemUid;
            Close();
            return;
        }
        SetUp(item);
        if (item.IsRuneOrEssence())
            SetIconAndGrade(item.GetRow(), !Data.GetLobby().HasFreeRune(id));
    }

    /// <summary>Shows a thing with its level and stars, whoever owns it.</summary>
    public void SetUp(ItemDataWrapper item)
    {
        (uid, id) = (item.GetUid(), item.GetId());
        var row = item.GetRow();
        SetIconAndGrade(row, isDisabled: false);
        switch (row.ItemType)
        {
            case ItemType.MovingWeapon:
                ShowMovingWeapon(item);
                break;
            case ItemType.FixedWeapon or ItemType.ThrowWeapon:
                Write(txtLevel, NumberFormat.FormatLevel(item.GetLevel()));
                break;
            case ItemType.Hero:
                ShowHero(item);
                break;
            case ItemType.Equipment:
                ShowEquipment(item, row);
                break;
            case ItemType.Relic:
                ShowRelic(item);
                break;
            case ItemType.Rune:
                Write(txtAmount, NumberFormat.FormatCount(Data.GetLobby().GetFreeRuneAmount(id)));
                break;
            case ItemType.Essence:
                ShowProgress(Data.GetLobby().GetFreeRuneAmount(id), Data.Tables.FindRune(id).NextAmount);
                break;
        }
    }

    /// <summary>Shows only the picture of a thing.</summary>
    /// <param name="itemId">the id in the item table</param>
    /// <param name="disable">shows the picture in grey, for a thing that the player does not own</param>
    public void SetUp(int itemId, bool disable)
    {
        id = itemId;
        SetIconAndGrade(Data.Tables.FindItem(itemId), disable);
    }

    public void HideMarkers()
    {
        equipped.SetActive(false);
        probe.SetActive(false);
        newItem.SetActive(false);
        levelUpRedDot.SetActive(false);
        better.SetActive(false);
    }

    /// <summary>Hides the gauge below the picture, for slots that have no room for it.</summary>
    public void HideGauge()
    {
        gauge.Entity.SetActive(false);
        txtGauge.Entity.SetActive(false);
    }

    public void SetAmountText(int amount) => Write(txtAmount, amount.ToString(CultureInfo.InvariantCulture));

    /// <summary>Whether the player has enough copies of a companion for its next level.</summary>
    public static bool CanLevelUpMovingWeapon(int itemId) => Data.GetLobby().GetInventory().FindItem(itemId).CanLevelUp();

    private void ShowMovingWeapon(ItemDataWrapper item)
    {
        ShowStars(item.GetStar());
        ShowLevel(item);
        var equipment = Data.GetLobby().GetEquipment();
        equipped.SetActive(uid == equipment.GetEquipped(EquipCategory.MovingWeapon));
        better.SetActive(uid == equipment.FindBetterCompanion().GetUid());
    }

    private void ShowHero(ItemDataWrapper item)
    {
        ShowStars(Data.GetLobby().GetHeroDatas().GetHero(id).GetStar());
        equipped.SetActive(id == DataBase.Current.SelectedHero);
        newItem.SetActive(item.IsNew());
        probe.SetActive(Data.GetWorldMap().IsHeroOnProbe(id));
    }

    private void ShowEquipment(ItemDataWrapper item, RowItem row)
    {
        EquipmentLevelUpQueries.GetLevelByExp(
            Data.Tables, row.GetLevelUpCategory(), row.ItemGrade, item.GetExp(), out var level, out var expInLevel, out var expOfLevel);
        gauge.FillAmount = expOfLevel >= 1 ? (float)expInLevel / expOfLevel : 1;
        gauge.Entity.SetActive(true);
        Write(txtLevel, NumberFormat.FormatPlus(level));
        equipped.SetActive(uid == Data.GetLobby().GetEquipment().GetEquipped(Data.Tables.FindEquipment(id).Category));
    }

    private void ShowRelic(ItemDataWrapper item)
    {
        ShowLevel(item);
        var hero = Data.GetLobby().GetHeroDatas().GetSelected();
        equipped.SetActive(hero.IsRelicEquipped(id));
    }

    private void ShowStars(int count)
    {
        star.Open();
        star.SetStar(count);
        starBG.Open();
        starBG.SetStar(AbilityQueries.GetMaxStar(Data.Tables, id));
    }

    private void ShowLevel(ItemDataWrapper item)
    {
        Write(txtLevel, NumberFormat.FormatLevel(item.GetLevel()));
        if (item.FindNextLevel() is var next && next.IsValid())
            ShowProgress(item.GetAmount(), next.Amount);
        else
            ShowFull();
        levelUpRedDot.SetActive(item.CanLevelUp());
    }

    private void ShowProgress(int owned, int needed)
    {
        gauge.ShowCopies(owned, needed);
        gauge.Entity.SetActive(true);
        Write(txtGauge, string.Create(CultureInfo.InvariantCulture, $"{owned} / {needed}"));
    }

    private void ShowFull()
    {
        gauge.ShowLastLevel();
        gauge.Entity.SetActive(true);
        Write(txtGauge, RowText.GetText("Level_Last"));
    }

    private void SetIconAndGrade(RowItem row, bool isDisabled)
    {
        icon.SetUp(isDisabled ? row.Icon + Greyed : row.Icon);
        grade.SetGrade(row.ItemGrade);
        gradeDisable.SetGrade(row.ItemGrade);
        grade.Entity.SetActive(!isDisabled);
        gradeDisable.Entity.SetActive(isDisabled);
    }

    private static void Write(Text text, string content)
    {
        text.Content = content;
        text.Entity.SetActive(true);
    }

    private void OnClick()
    {
        OnSelect?.Invoke(uid, id);
        var item = Data.GetLobby().GetInventory().FindItemByUid(uid);
        if (item.IsNew())
            item.SetNew(false);
        newItem.SetActive(item.IsNew());
    }
}
