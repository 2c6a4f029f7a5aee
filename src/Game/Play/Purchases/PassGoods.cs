namespace Game.Play.Purchases;

/// <summary>The daily goods of the passes that the player has bought.</summary>
public static class PassGoods
{
    public static bool AreDue => DataBase.Current.GetSchedule().GetSchedule(ScheduleDataId.VIPStore).IsPassed();

    public static List<Drop> Give(LobbyMode lobby)
    {
        lobby.BankAccrual = false;   // the gems of a pass have been bought, and bought gems are not paid into the bank
        try
        {
            return lobby.Give(Take(), "VIP");
        }
        finally
        {
            lobby.BankAccrual = true;
        }
    }

    /// <summary>Uses up one day of each pass and returns the goods for that day.</summary>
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
