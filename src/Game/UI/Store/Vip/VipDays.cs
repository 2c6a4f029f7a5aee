using Game.Play;
using Game.UI.Store.Money;

namespace Game.UI.Store.Vip;

/// <summary>Gives what the passes of the player bring every day.</summary>
internal static class VipDays
{
    /// <summary>Ends when the player has seen it.</summary>
    public static async Task Give(LobbyMode lobby, CancellationToken token)
    {
        var data = DataBase.Current;
        var (passes, given) = (data.GetStore().GetStoreVIP(), new List<Drop>());
        if (!data.GetSchedule().GetSchedule(ScheduleDataId.VIPStore).IsPassed())
            return;
        lobby.BankAccrual = false;   // it was paid for
        try
        {
            foreach (var pid in StoreVIPItemQueries.GetVIPPids(data.Tables).Where(pid => passes.FindItem(pid).IsValid()).ToList())
            {
                foreach (var drop in StoreVIPItemQueries.GetVIPDrops(data.Tables, pid, passes.FindItem(pid).GetDay()).ToList())
                {
                    lobby.AddItem(drop.Id, drop.Amount);
                    given.Add(drop);
                    TrackingEvents.LogRewardCurrency(lobby.GetTracking(), drop.Id, drop.Amount, "VIP");
                }
                passes.Reward(pid);
            }
        }
        finally
        {
            lobby.BankAccrual = true;
        }
        if (given.Count == 0 || lobby.GetUIManager()?.FindObject<UIVipReward>() is not { } view)
            return;
        data.SaveProgress();
        view.Present(given);
        await Wait.Until(() => !view.Entity.ActiveInHierarchy, token);
    }
}
