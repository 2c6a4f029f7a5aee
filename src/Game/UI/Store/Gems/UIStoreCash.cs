/*
 * Builds a card for each gem shop row that is marked for display, from a template that is itself
 * closed, while RefreshCosts updates the prices without building the cards again.
 */
using Game.UI.Widgets;

namespace Game.UI.Store.Gems;

/// <summary>The section of the shop that sells things for gems.</summary>
public sealed class UIStoreCash : UIObject
{
    public required UIStoreCashItem itemPrefab;

    private Cells<UIStoreCashItem> Cards => field ??= new(itemPrefab);

    protected override void Init() => itemPrefab.Close();

    public void SetUp()
    {
        Cards.Clear();
        foreach (var row in DataBase.Current.Tables.GetRows<RowStoreCashItem>().Where(row => row.ShowStore))
            Cards.Add().SetUp(row.Id);
    }

    public void RefreshCosts()
    {
        foreach (var card in Cards)
            card.RefreshCost();
    }
}
