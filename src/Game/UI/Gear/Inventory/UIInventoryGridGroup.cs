namespace Game.UI.Gear.Inventory;

/// <summary>The lists of the inventory, one for each kind of thing. Only one of them is visible.</summary>
public sealed class UIInventoryGridGroup : UIObject
{
    public List<UIInventoryGrid> grids = [];

    public void ChooseNothing()
    {
        foreach (var grid in grids)
            grid.ChooseNothing();
    }

    public void Refresh() => grids.Find(grid => grid.Entity.ActiveSelf)?.SetUp();

    public void SetUp(InventoryTabType type)
    {
        foreach (var grid in grids)
        {
            if (grid.TabType == type)
                grid.Open();
            else
                grid.Close();
        }
    }
}
