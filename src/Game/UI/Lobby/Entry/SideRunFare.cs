using Game.Play;
using Game.Services.Ads;
using Game.UI.Store;
using Game.UI.Widgets;

namespace Game.UI.Lobby.Entry;

/// <summary>
/// The price of a side run (a short dungeon beside the campaign): tickets, or an advertisement when they are used up. The number of advertisements is limited
/// each day.
/// </summary>
internal readonly struct SideRunFare(UIObject view, RowDungeon row)
{
    private readonly AdService? ads = view.GetAdService();

    /// <summary>Whether the player now has to watch an advertisement to enter.</summary>
    public bool IsAd => !HasTickets && ads?.HasSubDungeonAd(row.DungeonSubType) == true;

    private bool HasTickets => DataBase.Current.GetLobby().GetInventory().GetAmount(row.CostItemId) >= row.Cost;

    /// <summary>
    /// Gives the player new tickets at midnight while a popup that counts down to them is in front, and begins the quests for which he may use them. The rest
    /// of the new day waits until it is closed.
    /// </summary>
    /// <returns>whether there are new tickets</returns>
    public static bool Refill<TPopup>(UIObject view)
        where TPopup : UIPopup
    {
        var data = DataBase.Current;
        if (!data.HasNewDay || !data.GetSchedule().GetSchedule(ScheduleDataId.SubDungeonKey).IsPassed()
            || view.GetUIManager().GetTopPopup() is not TPopup || view.GetAdService()?.IsShowing == true)
            return false;
        data.BeginPeriods();
        data.GetWorldMap().RefreshDaily();
        return true;
    }

    public void ShowOn(UIBannerNoAd banner, params ReadOnlySpan<UICostButton> buttons)
    {
        foreach (var button in buttons)
        {
            button.SetUp(row.CostItemId, row.Cost, disable: false);
            if (IsAd)
                button.SetUpAd($"{ads!.GetSubDungeonAdCount(row.DungeonSubType)}/{Configs.Current.adsSubDungeon}");
        }
        banner.SetUp(IsAd);
    }

    /// <summary>
    /// Takes the price and starts the run. Tells players who cannot pay that they cannot. If an advertisement is not watched to its end, the run does not
    /// start.
    /// </summary>
    public void Pay(Action run)
    {
        var (service, kind) = (ads, row.DungeonSubType);
        if (HasTickets)
        {
            view.GetMode<LobbyMode>()?.UseItem(row.CostItemId, row.Cost);
            run();
        }
        else if (IsAd)
        {
            service!.ShowRewarded(AdPlacement.EnterSubDungeon, isWatched =>
            {
                if (!isWatched)
                    return;
                service.UseSubDungeonAd(kind);
                run();
            });
        }
        else
        {
            TooPoor.Tell(view);
        }
    }
}
