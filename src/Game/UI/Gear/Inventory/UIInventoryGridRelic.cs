/*
 * Lists the relics of the table by sort order, owned or not, and teaches the player to wear one.
 * The lesson points at the first owned relic whose action type lies below HardReward, or else at
 * the first owned cell.
 */
using Engine.UI;
using Game.UI.Gear.Heroes;
using Game.UI.Gear.Panels;

namespace Game.UI.Gear.Inventory;

/// <summary>All relics, beginning with those that the player has.</summary>
public sealed class UIInventoryGridRelic : UIInventoryGrid
{
    public required GridLayout grid;

    public override InventoryTabType TabType => InventoryTabType.Relic;

    protected override UIPopup? InfoPopup => this.GetUIManager().FindPopup<UIPopupAcquireRelicInfo>();

    public override void SetUp()
    {
        base.SetUp();
        AddAll(Data.Tables.GetRows<RowRelicNew>().OrderByDescending(row => row.GetSortOrder()).Select(row => row.Id));
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        // Comes after base.OnOpen, which fills the list: TeachToWear gives up if it finds no owned
        // cell.
        TeachToWear(Lesson.WornRelic, grid);
    }

    // One that the player notices in the next fight, if there is one.
    protected override UIInventoryItem? FindExample() => Data.Tables.GetRows<RowRelicNew>().Where(row => row.ActionType < RelicActionType.HardReward)
        .Select(row => FindCell(row.Id)).FirstOrDefault(cell => cell?.HasUid == true) ?? base.FindExample();

    /// <summary>
    /// Static, so it can be asked without an open list.
    /// </summary>
    public static bool CanEquipAnyRelic(int heroId) => Data.GetLobby().GetHeroDatas().GetHero(heroId).CanEquipAnyRelic();

    protected override void OnSelectItem(long uid, int id) => ShowInfo(ItemPanelType.Relic, uid, id);
}
