using Game.UI.Items;

namespace Game.UI.Store.Money;

/// <summary>What comes on top of the very first purchase.</summary>
public sealed class UIBannerFirstIAP : UIObject
{
    public required UIItem prefabItem;

    private readonly List<UIItem> items = [];

    protected override void Init()
    {
        base.Init();
        prefabItem.Close();
    }

    public void SetUp()
    {
        foreach (var item in items)
            item.Close();
        var count = 0;
        foreach (var row in DataBase.Current.Tables.GetRows<RowStoreFirstIAP>())
        {
            if (count == items.Count)
                items.Add(prefabItem.Entity.Copy().Get<UIItem>()!);
            items[count].Open();
            items[count++].SetUp(row.ItemId, 1, row.Amount, able: true);
        }
        Entity.SetActive(DataBase.Current.GetStore().GetStoreIAP().HasNoPurchase());
    }
}
