namespace Game.Data.Lobby;

/// <summary>What can be bought for the next run, and what was.</summary>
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

    /// <summary>Draws a new offer. What is not drawn stays; bought items and refreshes are not touched.</summary>
    public void SetUp()
    {
        Array.Resize(ref items, OfferCount);   // a save may have been made for another number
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
