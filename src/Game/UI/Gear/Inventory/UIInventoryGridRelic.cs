using Engine.UI;
using Game.UI.Gear.Heroes;
using Game.UI.Gear.Panels;
using Game.UI.Gear.Slots;

namespace Game.UI.Gear.Inventory;

/// <summary>All relics there are; those of the player come first.</summary>
public sealed class UIInventoryGridRelic : UIInventoryGrid
{
    public required GridLayout grid;
    public required Button btnInfo;

    public override InventoryTabType TabType => InventoryTabType.Relic;

    protected override void Init()
    {
        base.Init();
        btnInfo.Clicked += () => this.GetUIManager()?.FindPopup<UIPopupAcquireRelicInfo>()?.Open();
    }

    public override void SetUp()
    {
        base.SetUp();
        foreach (var row in Data.Tables.GetRows<RowRelicNew>().OrderByDescending(row => row.GetSortOrder()))
        {
            if (Data.GetLobby().GetInventory().FindItem(row.Id) is var item && item.IsOwned())
                AddOwned(item.GetUid());
            else
                AddMissing(row.Id);
        }
        grid.Enabled = true;
        TeachToWear(Lesson.WornRelic, grid);
    }

    /// <summary>Whether a slot of the hero is free for a relic that it does not wear.</summary>
    public static bool CanEquipAnyRelic(int heroId) =>
        Enumerable.Range(0, HeroDatas.RelicSlotCount).Any(slot => UIRelicSlot.CanEquipRelic(heroId, slot));

    protected override void OnSelectItem(long uid, int id) => ShowInfo(ItemPanelType.Relic, uid, id);
}
