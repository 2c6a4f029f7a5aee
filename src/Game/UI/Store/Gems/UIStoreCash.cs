namespace Game.UI.Store.Gems;

/// <summary>The part of the shop in which gems buy other things.</summary>
public sealed class UIStoreCash : UIObject
{
    public required UIStoreCashItem itemPrefab;

    private readonly List<UIStoreCashItem> cards = [];

    protected override void Init()
    {
        base.Init();
        itemPrefab.Close();
    }

    public void SetUp()
    {
        foreach (var card in cards)
            card.Close();
        var count = 0;
        foreach (var row in DataBase.Current.Tables.GetRows<RowStoreCashItem>().Where(row => row.ShowStore))
        {
            if (count == cards.Count)
                cards.Add(itemPrefab.Entity.Copy().Get<UIStoreCashItem>()!);
            cards[count].Open();
            cards[count++].SetUp(row.Id);
        }
    }

    public void RefreshCosts()
    {
        foreach (var card in cards)
            card.RefreshCost();
    }
}
