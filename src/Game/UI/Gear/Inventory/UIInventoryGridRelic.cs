using Engine.UI;
using Game.UI.Gear.Heroes;
using Game.UI.Gear.Panels;
using Game.UI.Gear.Slots;

namespace Game.UI.Gear.Inventory;

/// <summary>All relics there are; those of the player come first.</summary>
public sealed class UIInventoryGridRelic : UIInventoryGrid
{
    public required GridLayout grid;

    public override InventoryTabType TabType => InventoryTabType.Relic;

    protected override UIPopup? InfoPopup => this.GetUIManager()?.FindPopup<UIPopupAcquireRelicInfo>();

    public override void SetUp()
    {
        base.SetUp();
        AddAll(Data.Tables.GetRows<RowRelicNew>().OrderByDescending(row => row.GetSortOrder()).Select(row => row.Id));
        grid.Enabled = true;
        TeachToWear(Lesson.WornRelic, grid);
    }

    /// <summary>Whether a slot of the hero is free for a relic that it does not wear.</summary>
    public static bool CanEquipAnyRelic(int heroId) =>
        Enumerable.Range(0, HeroDatas.RelicSlotCount).Any(slot => UIRelicSlot.CanEquipRelic(heroId, slot));

    protected override void OnSelectItem(long uid, int id) => ShowInfo(ItemPanelType.Relic, uid, id);
}
