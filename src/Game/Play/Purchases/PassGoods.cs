namespace Game.Play.Purchases;

/// <summary>What the passes of the player bring every day.</summary>
public static class PassGoods
{
    public static List<Drop> Give(LobbyMode lobby)
    {
        var data = DataBase.Current;
        var (passes, given) = (data.GetStore().GetStoreVIP(), new List<Drop>());
        lobby.BankAccrual = false;   // it was paid for
        try
        {
            foreach (var pid in StoreVIPItemQueries.GetVIPPids(data.Tables).Where(pid => passes.FindItem(pid).IsValid()).ToList())
            {
                foreach (var drop in StoreVIPItemQueries.GetVIPDrops(data.Tables, pid, passes.FindItem(pid).GetDay()).ToList())
                {
                    lobby.Give(drop.Id, drop.Amount, "VIP");
                    given.Add(drop);
                }
                passes.Reward(pid);
            }
        }
        finally
        {
            lobby.BankAccrual = true;
        }
        return given;
    }
}
