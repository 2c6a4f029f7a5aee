using Engine.UI;
using Game.UI.Widgets;

namespace Game.UI.Gear.Merging;

/// <summary>A piece of armour in the view for merging.</summary>
public sealed class UIEquip : UIObject
{
    public required UIIcon icon;
    public required Text level;
    public required UIGrade grade;
    public required Button button;
    public required Entity equip;
    public required Entity isNew;
    public Entity? nextGrade;
    public required Bar gauge;
    public Entity? redDot;

    public event Action<long>? OnSelect;

    public long Uid { get; private set; }

    private static DataBase Data => DataBase.Current;

    protected override void Init()
    {
        equip.SetActive(false);
        isNew.SetActive(false);
        button.Clicked += OnClick;
    }

    /// <summary>Shows the picture of an item.</summary>
    public void SetUp(int itemId)
    {
        var row = Data.Tables.FindItem(itemId);
        icon.SetUp(row.Icon);
        level.Content = "";
        grade.SetGrade(row.ItemGrade);
        gauge.FillAmount = 1;
        equip.SetActive(false);
        isNew.SetActive(false);
        redDot?.SetActive(false);
    }

    /// <summary>Shows one of the player's pieces. If the uid is 0, the picture does not change.</summary>
    public void SetUp(long uid)
    {
        Uid = uid;
        if (uid == 0)
            return;
        var item = Data.GetLobby().GetInventory().FindItemByUid(uid);
        var row = item.GetRow();
        icon.SetUp(row.Icon);
        grade.SetGrade(row.ItemGrade);
        EquipmentLevelUpQueries.GetLevelByExp(
            Data.Tables, row.GetLevelUpCategory(), row.ItemGrade, item.GetExp(), out var reached, out var expInLevel, out var expOfLevel);
        level.Content = NumberFormat.FormatPlus(reached);
        gauge.FillAmount = expOfLevel < 1 ? 1 : (float)expInLevel / expOfLevel;
        var worn = Data.GetLobby().GetEquipment().GetEquipped(Data.Tables.FindEquipment(item.GetId()).Category);
        equip.SetActive(worn == uid);
        isNew.SetActive(item.IsNew());
        redDot?.SetActive(worn == 0);
    }

    public void SetNextGradeVisible(bool isVisible) => nextGrade?.SetActive(isVisible);

    private void OnClick()
    {
        OnSelect?.Invoke(Uid);
        var item = Data.GetLobby().GetInventory().FindItemByUid(Uid);
        item.SetNew(false);
        isNew.SetActive(item.IsNew());
    }
}
