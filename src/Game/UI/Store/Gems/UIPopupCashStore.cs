using Game.Play.Purchases;

namespace Game.UI.Store.Gems;

/// <summary>All that gems buy of one thing.</summary>
[InLobby]
public sealed class UIPopupCashStore : UIPopup, IShowsPurchases
{
    public required UIStoreCashItem itemPrefab;

    private readonly List<UIStoreCashItem> cards = [];

    protected override void Init()
    {
        base.Init();
        itemPrefab.Close();
    }

    public void SetUp(int itemId)
    {
        foreach (var card in cards)
            card.Close();
        var count = 0;
        foreach (var row in DataBase.Current.Tables.GetRows<RowStoreCashItem>().Where(row => row.ItemId == itemId && row.ShowStore))
        {
            if (count == cards.Count)
                cards.Add(itemPrefab.Entity.Copy().Get<UIStoreCashItem>()!);
            cards[count].Open();
            cards[count++].SetUp(row.Id);
        }
        if (count == 0)
            Close();
    }

    public void Refresh()
    {
        foreach (var card in cards)
            card.RefreshCost();
    }

    public void RefreshPurchases()
    {
        if (IsOpen())
            Refresh();
    }
}
