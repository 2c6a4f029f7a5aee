using Engine.UI;
using Game.Play;
using Game.UI.Common;

namespace Game.UI.Gear.Merging;

/// <summary>The forge: lets a single piece grow by copies of itself, which the player chooses.</summary>
public sealed class UIPopupGradeUpEquip : UIPopup
{
    private const int Lesson = 1202;

    public required UIEquip selectedEquip;
    public required UIEquipExp exp;
    public required UIEquipGradeUpMaterial equipPrefab;
    public required Button gradeUpButton;
    public required Button selectAllButton;
    public required Text nameText;
    public required Entity levelupRedDot;

    private readonly List<UIEquipGradeUpMaterial> cells = [];
    private long target;

    private static DataBase Data => DataBase.Current;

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
        if (cells.Exists(cell => cell.Entity.ActiveSelf))
            this.TeachOnce(Lesson);
    }

    public void SetUp(long uid)
    {
        target = uid;
        selectedEquip.SetUp(uid);
        var item = Data.GetLobby().GetInventory().FindItemByUid(uid);
        nameText.SetLocalizedText(item.GetRow().Name);
        foreach (var cell in cells)
        {
            cell.Close();
            cell.SetUp(0);
        }
        foreach (var (i, material) in FindMaterials(item).Index())
        {
            if (i == cells.Count)
                AddCell();
            cells[i].Open();
            cells[i].SetUp(material);
        }
        RefreshExp();
    }

    private void AddCell()
    {
        var cell = equipPrefab.Entity.Copy().Get<UIEquipGradeUpMaterial>()!;
        cell.OnSelect += _ => RefreshExp();
        cells.Add(cell);
    }

    public void RefreshExp()
    {
        var (inventory, equipment) = (Data.GetLobby().GetInventory(), Data.GetLobby().GetEquipment());
        var added = 0;
        foreach (var uid in Chosen)
        {
            var material = inventory.FindItemByUid(uid);
            added += EquipmentQueries.FindEquipment(Data.Tables, material.GetId()).Exp + material.GetExp();
        }
        var item = inventory.FindItemByUid(target);
        var total = EquipmentLevelUpQueries.GetTotalExp(Data.Tables, item.GetRow().GetLevelUpCategory(), item.GetRow().ItemGrade);
        selectedEquip.SetNextGradeVisible(item.GetExp() + added >= total);
        exp.SetUp(target, added);
        levelupRedDot.SetActive(equipment.IsEquipped(target)
            && equipment.CanImprove(EquipmentQueries.FindEquipment(Data.Tables, item.GetId()).Category));
    }

    private IEnumerable<long> Chosen => cells.Where(cell => cell.IsSelected && cell.Uid != 0).Select(cell => cell.Uid);

    /// <summary>Copies that are not worn, the weakest first.</summary>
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
        if (cells.Count == 0)
        {
            TooPoor.Tell(this);
            return;
        }
        this.GetMode<LobbyMode>()?.LevelUpEquipment(target, [.. Chosen]);
        SetUp(target);
    }

    private void OnClickSelectAll()
    {
        foreach (var cell in cells)
            cell.Select();
        RefreshExp();
    }
}
