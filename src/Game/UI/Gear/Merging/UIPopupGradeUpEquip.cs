using Engine.UI;
using Game.Play;
using Game.UI.Common;
using Game.UI.Widgets;

namespace Game.UI.Gear.Merging;

/// <summary>Levels up one piece of armour. The player chooses the copies that are used up for it.</summary>
public sealed class UIPopupGradeUpEquip : UIPopup
{
    public required UIEquip selectedEquip;
    public required UIEquipExp exp;
    public required UIEquipGradeUpMaterial equipPrefab;
    public required Button gradeUpButton;
    public required Button selectAllButton;
    public required Text nameText;
    public required Entity levelupRedDot;

    private long target;

    private static DataBase Data => DataBase.Current;

    private Cells<UIEquipGradeUpMaterial> Cells => field ??= new(equipPrefab, cell => cell.OnSelect += _ => RefreshExp());

    protected override void Init()
    {
        base.Init();
        equipPrefab.Close();
        gradeUpButton.Clicked += OnClickGradeUp;
        selectAllButton.Clicked += OnClickSelectAll;
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        if (Cells.Count > 0)
            this.TeachOnce(Lesson.Merging);
    }

    public void SetUp(long uid)
    {
        target = uid;
        selectedEquip.SetUp(uid);
        var item = Data.GetLobby().GetInventory().FindItemByUid(uid);
        nameText.SetLocalizedText(item.GetRow().Name);
        Cells.Clear();
        foreach (var material in FindMaterials(item))
            Cells.Add().SetUp(material);
        RefreshExp();
    }

    public void RefreshExp()
    {
        var (inventory, equipment) = (Data.GetLobby().GetInventory(), Data.GetLobby().GetEquipment());
        var added = 0;
        foreach (var uid in Chosen)
        {
            var material = inventory.FindItemByUid(uid);
            added += Data.Tables.FindEquipment(material.GetId()).Exp + material.GetExp();
        }
        var item = inventory.FindItemByUid(target);
        var total = EquipmentLevelUpQueries.GetTotalExp(Data.Tables, item.GetRow().GetLevelUpCategory(), item.GetRow().ItemGrade);
        selectedEquip.SetNextGradeVisible(item.GetExp() + added >= total && Data.Tables.FindNextEquipment(item.GetId()).IsValid());
        exp.SetUp(target, added);
        levelupRedDot.SetActive(equipment.IsEquipped(target)
            && equipment.CanImprove(Data.Tables.FindEquipment(item.GetId()).Category));
    }

    private IEnumerable<long> Chosen => Cells.Where(cell => cell.IsSelected).Select(cell => cell.Uid);

    /// <summary>Finds copies that can be used up, because the hero does not wear them. The weakest come first.</summary>
    private static List<long> FindMaterials(ItemDataWrapper target)
    {
        var (id, uid, equipment) = (target.GetId(), target.GetUid(), Data.GetLobby().GetEquipment());
        return [.. Data.GetLobby().GetInventory().GetEquipmentItems()
            .Where(item => item.GetId() == id && item.GetUid() != uid && !equipment.IsEquipped(item.GetUid()))
            .OrderBy(item => item.GetEquipmentSortScore())
            .Select(item => item.GetUid())];
    }

    private void OnClickGradeUp()
    {
        if (Cells.Count == 0)
        {
            TooPoor.Tell(this);
            return;
        }
        this.GetMode<LobbyMode>()?.LevelUpEquipment(target, [.. Chosen]);
        SetUp(target);
    }

    private void OnClickSelectAll()
    {
        foreach (var cell in Cells)
            cell.Select();
        RefreshExp();
    }
}
