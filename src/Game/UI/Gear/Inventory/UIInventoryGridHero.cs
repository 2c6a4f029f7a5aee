/*
 * Lists the heroes of the table, owned or not, and shows the tapped one in the info panel.
 */
using Game.UI.Gear.Heroes;
using Game.UI.Gear.Panels;

namespace Game.UI.Gear.Inventory;

/// <summary>All heroes, beginning with those that the player has.</summary>
public sealed class UIInventoryGridHero : UIInventoryGrid
{
    public override InventoryTabType TabType => InventoryTabType.Hero;

    protected override UIPopup? InfoPopup => this.GetUIManager().FindPopup<UIPopupAcquireHeroInfo>();

    public override void SetUp()
    {
        base.SetUp();
        // AddAll keeps the order it is given, so GetSortOrder alone decides which heroes come
        // first.
        AddAll(Data.Tables.GetRows<RowHeroNew>().OrderByDescending(row => row.GetSortOrder()).Select(row => row.Id));
    }

    protected override void OnSelectItem(long uid, int id) => ShowInfo(ItemPanelType.Hero, uid, id);
}
