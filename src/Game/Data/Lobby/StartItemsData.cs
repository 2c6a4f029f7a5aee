namespace Game.Data.Lobby;

/// <summary>The items that can be bought for the next run, and those already bought for it.</summary>
public sealed class StartItemsData
{
    private const int SlotCount = 3;
    private const int OfferCount = 8;

    public int refreshCount;
    public StartItemData?[] slots = new StartItemData?[SlotCount];
    public StartItemData?[] items = new StartItemData?[OfferCount];

    public static StartItemsData Default()
    {
        var data = new StartItemsData { refreshCount = 1 };
        data.SetUp();
        return data;
    }

    /// <summary>Draws a new offer. Bought items and the number of refreshes don't change.</summary>
    public void SetUp()
    {
        Array.Resize(ref items, OfferCount);   // the save may come from a version with another number of offers
        Array.Resize(ref slots, SlotCount);
        var index = 0;
        foreach (var row in StartItemQueries.PickStartItems(DataBase.Current.Tables, OfferCount))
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
