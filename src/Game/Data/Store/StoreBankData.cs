namespace Game.Data.Store;

/// <summary>The gems that wait in the bank until the player buys them.</summary>
public sealed class StoreBankData
{
    public int level = 1;
    public int amount;
    public ScheduleInfoData? schedule;   // the deadline to buy the full bank

    public static StoreBankData Default() => new();
}
