namespace Game.Data.Store;

public sealed class StoreFreeItemData
{
    public List<FreeItemData> items = [];

    public static StoreFreeItemData Default() => new();
}

/// <summary>One series of free items, which the player claims one after the other.</summary>
public sealed class FreeItemData
{
    public int id;
    public int step;   // rewards claimed since the last reset
    public ScheduleInfoData schedule = ScheduleInfoData.Default(ScheduleDataId.FreeItem);   // when the series starts anew

    public static FreeItemData Default(int id) => new() { id = id };
}
