using Engine.UI;
using Game.Play;
using Game.UI.Gear.Heroes;
using Game.UI.Gear.Merging;
using Game.UI.Gear.Panels;
using Game.UI.Widgets;

namespace Game.UI.Gear.Inventory;

/// <summary>Every piece of armour that the player has, each for itself.</summary>
public sealed class UIInventoryGridEquip : UIInventoryGrid
{
    public required Button btnLevelUpAll;
    public required Entity levelUpRedDot;

    private List<(long Uid, int Id)> shown = [];

    private LongList<UIInventoryItem> List => field ??= MakeLongList(number => shown[number].Uid);

    public override InventoryTabType TabType => InventoryTabType.Equipment;

    protected override UIPopup? InfoPopup => this.GetUIManager()?.FindPopup<UIPopupAcquireEquipInfo>();

    protected override void Init()
    {
        base.Init();
        btnLevelUpAll.Clicked += OnClickLevelUpAll;
    }

    protected override void OnOpen()
    {
        shown = [];
        base.OnOpen();
    }

    public override void SetUp()
    {
        base.SetUp();
        levelUpRedDot.SetActive(CanLevelUpAll());
        var owned = Data.GetLobby().GetInventory().GetEquipmentItems().Select(item => (item.GetUid(), item.GetId())).ToList();
        if (!owned.ToHashSet().SetEquals(shown))
            shown = owned;   // else he has only looked at something new, and it keeps its place
        emptyInventory.SetActive(shown.Count == 0);
        List.Fill(shown.Count);
    }

    protected override void Tick(float deltaTime) => List.Follow();

    public static List<EquipLevelUpGroup> BuildLevelUpGroups() => EquipLevelUpGroup.FindAll();

    public static bool CanLevelUpAll() => BuildLevelUpGroups().Count > 0;

    /// <summary>Merges until nothing is left twice: what turns into the next grade may meet an equal piece there.</summary>
    public void LevelUpAll()
    {
        if (this.GetMode<LobbyMode>() is not { } lobby)
            return;
        var grown = new List<long>();
        while (BuildLevelUpGroups() is { Count: > 0 } groups)
        {
            foreach (var group in groups)
            {
                lobby.LevelUpEquipment(group.BaseUid, group.OtherUids);
                if (!grown.Contains(group.BaseUid))
                    grown.Add(group.BaseUid);
            }
        }
        // One that has grown first may have been used up for another afterwards.
        grown.RemoveAll(uid => !Data.GetLobby().GetInventory().FindItemByUid(uid).IsValid());
        if (this.GetUIManager()?.FindObject<UIEquipGradeUpAllResult>() is { } result)
        {
            result.Open();
            result.SetUp(grown);
        }
    }

    protected override void OnSelectItem(long uid, int id) => ShowInfo(ItemPanelType.Equip, uid, id);

    private void OnClickLevelUpAll()
    {
        if (!CanLevelUpAll())
        {
            this.GetUIManager()?.ShowToast(RowText.GetText("NotEnoughEquip"));
            return;
        }
        LevelUpAll();
        CloseInfo();
    }
}
