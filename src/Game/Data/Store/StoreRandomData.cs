namespace Game.Data.Store;

/// <summary>Today's offers of the random store.</summary>
public sealed class StoreRandomData
{
    public int refreshCount;   // how often the player can still have new offers drawn today
    public List<StoreRandomItemData> items = [];
    public ScheduleInfoData schedule = ScheduleInfoData.Default(ScheduleDataId.RandomStore);   // when the next day's offers are drawn

    public static StoreRandomData Default() => new();
}

public sealed class StoreRandomItemData
{
    public int index;
    public int id;
    public bool ableAds;
    public bool soldOut;
}
