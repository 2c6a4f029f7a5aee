using Game.Play;
using Game.Play.Purchases;
using Game.UI.Store.Money;
using Game.UI.Store.Packages;

namespace Game.UI.Store.Vip;

/// <summary>Gives the player the daily goods of his passes, and offers passes to newcomers.</summary>
internal static class VipDays
{
    private const int PackageWasOffered = 2;

    /// <summary>Gives today's goods of all passes, and ends when the player has seen them and what has come of the last season and week.</summary>
    public static async Task Give(LobbyMode lobby, CancellationToken token)
    {
        if (!PassGoods.AreDue)
            return;
        List<Drop> given = [.. SeasonRest.TakeNews(), .. PassGoods.Give(lobby)];
        if (given.Count > 0 && lobby.GetUIManager().FindObject<UIVipReward>() is { } view)
        {
            view.SetUp(given);
            await Wait.Until(() => !view.Entity.ActiveInHierarchy, token);
        }
        await OfferNewcomersPass(lobby, token);
    }

    // Offers a pass for newcomers, but only after the newcomers' package, and at most once every few hours.
    private static async Task OfferNewcomersPass(LobbyMode lobby, CancellationToken token)
    {
        var (data, next) = (DataBase.Current, DataBase.Current.GetSchedule().GetSchedule(ScheduleDataId.ShowVipNewbie));
        if (lobby.IsFinished() || data.GetRecord().GetRecord(RecordType.ShowPackageNewbie, 0) != PackageWasOffered || !next.IsPassed()
            || !data.GetOperationRank().IsUnlocked(OperationRankUnlock.Vip)
            || lobby.GetUIManager().FindPopup<UIPopupNewbie>() is not { } offer || !offer.HasOpenPackage())
            return;
        offer.Open();
        await offer.UntilClosed(token);
    }
}
