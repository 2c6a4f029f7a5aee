namespace Game.Data.Store;

/// <summary>The cash that waits in the bank.</summary>
public sealed class StoreBankData
{
    public int level = 1;
    public int amount;
    public ScheduleInfoData? schedule;   // the deadline to buy the full bank

    public static StoreBankData Default() => new();
}
