namespace Game.Data.Lobby;

/// <summary>What can be bought for the next run, and what was.</summary>
public sealed class StartItemsData
{
    private const int SlotCount = 3;
    private const int OfferCount = 8;

    public int refreshCount;
    public StartItemData?[] slots = new StartItemData?[SlotCount];
    public StartItemData?[] items = new StartItemData?[OfferCount];

    public static StartItemsData Default() => new() { refreshCount = 1 };

    /// <summary>Takes a new offer. What is not drawn stays; bought items and refreshes are not touched.</summary>
    public void SetUp(IEnumerable<RowStartItem> offer)
    {
        var index = 0;
        foreach (var row in offer.Take(OfferCount))
        {
            items[index] = new StartItemData { index = index, id = row.Id };
            index++;
        }
    }
}

public sealed class StartItemData
{
    public int index;
    public int id;
    public bool soldOut;
}
