namespace Game.Data.Store;

/// <summary>Today's offers of the random store.</summary>
public sealed class StoreRandomData
{
    public int refreshCount;   // refreshes left today
    public List<StoreRandomItemData> items = [];
    public ScheduleInfoData schedule = ScheduleInfoData.Default(ScheduleDataId.RandomStore);   // the next reset

    public static StoreRandomData Default() => new();
}

public sealed class StoreRandomItemData
{
    public int index;
    public int id;
    public bool ableAds;
    public bool soldOut;
}
