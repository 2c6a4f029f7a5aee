namespace Game.Data.Store;

public sealed class StoreIAPData
{
    public List<StoreIAPItemData> items = [];

    public static StoreIAPData Default() => new();
}

public sealed class StoreIAPItemData
{
    public string pid = "";
    public int buyCount;
    public int checkBuyCount;                // buyCount when the current period began
    public ScheduleInfoData? scheduleInfo;   // when the limited offer ends, or the season of the battle pass
}
