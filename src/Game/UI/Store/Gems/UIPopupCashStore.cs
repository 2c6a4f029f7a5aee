/*
 * Fills a popup with a card for each pack of the requested item that the table marks for display.
 * UIButtonCashStore opens it before calling SetUp, so that SetUp can close it again when no pack
 * matches.
 */
using Game.Play.Purchases;
using Game.UI.Widgets;

namespace Game.UI.Store.Gems;

/// <summary>Sells one kind of thing for gems, in packs of different sizes.</summary>
[InLobby]
public sealed class UIPopupCashStore : UIPopup, IShowsPurchases
{
    public required UIStoreCashItem itemPrefab;

    private Cells<UIStoreCashItem> Cards => field ??= new(itemPrefab);

    protected override void Init()
    {
        base.Init();
        itemPrefab.Close();
    }

    public void SetUp(int itemId)
    {
        Cards.Clear();
        foreach (var row in DataBase.Current.Tables.GetRows<RowStoreCashItem>().Where(row => row.ItemId == itemId && row.ShowStore))
            Cards.Add().SetUp(row.Id);
        if (Cards.Count == 0)
            Close();
    }

    public void Refresh()
    {
        // Updates only the costs; the cards from the last SetUp stay.
        foreach (var card in Cards)
            card.RefreshCost();
    }

    public void RefreshPurchases()
    {
        if (IsOpen())
            Refresh();
    }
}
