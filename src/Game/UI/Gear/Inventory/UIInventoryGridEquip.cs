using Game.Play;
using Game.UI.Gear.Heroes;
using Game.UI.Gear.Panels;
using Game.UI.Widgets;

namespace Game.UI.Gear.Inventory;

/// <summary>All pieces of armour that the player has, each in a cell of its own.</summary>
public sealed class UIInventoryGridEquip : UIInventoryGridMerging
{
    private List<(long Uid, int Id)> shown = [];

    private LongList<UIInventoryItem> List => field ??= MakeLongList(number => shown[number].Uid);

    public override InventoryTabType TabType => InventoryTabType.Equipment;

    protected override bool CanLevelUp => CanLevelUpAll();

    protected override UIPopup? InfoPopup => this.GetUIManager().FindPopup<UIPopupAcquireEquipInfo>();

    protected override void OnOpen()
    {
        shown = [];
        base.OnOpen();
    }

    public override void SetUp()
    {
        base.SetUp();
        var owned = Data.GetLobby().GetInventory().GetEquipmentItems().Select(item => (item.GetUid(), item.GetId())).ToList();
        if (!owned.ToHashSet().SetEquals(shown))
            shown = owned;   // the list is only sorted again if a piece was added or removed, not if one stops being new
        emptyInventory.SetActive(shown.Count == 0);
        List.Fill(shown.Count);
    }

    protected override void Tick(float deltaTime) => List.Follow();

    public static List<EquipLevelUpGroup> BuildLevelUpGroups() => EquipLevelUpGroup.FindAll();

    public static bool CanLevelUpAll() => BuildLevelUpGroups().Count > 0;

    public override void LevelUpAll()
    {
        if (this.GetMode<LobbyMode>() is { } lobby)
            ShowGrown(lobby.LevelUpAllEquipment());
    }

    protected override void OnSelectItem(long uid, int id) => ShowInfo(ItemPanelType.Equip, uid, id);
}
