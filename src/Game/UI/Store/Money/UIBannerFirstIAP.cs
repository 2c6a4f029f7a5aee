/*
 * Lists the gifts for a first purchase, one cell for each table row, and is visible only while
 * there is a store and nothing has been bought yet.
 */
using Game.UI.Items;
using Game.UI.Widgets;

namespace Game.UI.Store.Money;

/// <summary>Shows the gift for the player's first purchase.</summary>
public sealed class UIBannerFirstIAP : UIObject
{
    public required UIItem prefabItem;

    private Cells<UIItem> Items => field ??= new(prefabItem);

    protected override void Init() => prefabItem.Close();

    public void SetUp()
    {
        Items.Clear();
        foreach (var row in DataBase.Current.Tables.GetRows<RowStoreFirstIAP>())
            Items.Add().SetUp(row.ItemId, row.Amount);
        Entity.SetActive(this.HasStore() && DataBase.Current.GetStore().GetStoreIAP().HasNoPurchase());
    }
}
