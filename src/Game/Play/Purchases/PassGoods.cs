namespace Game.Play.Purchases;

/// <summary>What the passes of the player bring every day.</summary>
public static class PassGoods
{
    public static bool AreDue => DataBase.Current.GetSchedule().GetSchedule(ScheduleDataId.VIPStore).IsPassed();

    public static List<Drop> Give(LobbyMode lobby)
    {
        lobby.BankAccrual = false;   // it was paid for
        try
        {
            return lobby.Give(Take(), "VIP");
        }
        finally
        {
            lobby.BankAccrual = true;
        }
    }

    /// <summary>Counts a day of each pass, and answers what it brings.</summary>
    internal static List<Drop> Take()
    {
        var data = DataBase.Current;
        var (passes, goods) = (data.GetStore().GetStoreVIP(), new List<Drop>());
        foreach (var pid in StoreVIPItemQueries.GetVIPPids(data.Tables).Where(pid => passes.FindItem(pid).IsValid()))
        {
            goods.AddRange(StoreVIPItemQueries.GetVIPDrops(data.Tables, pid, passes.FindItem(pid).GetDay()));
            passes.Reward(pid);
        }
        return goods;
    }
}
