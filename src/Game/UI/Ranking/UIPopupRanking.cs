using System.Globalization;
using Engine.UI;
using Game.Play;

namespace Game.UI.Ranking;

/// <summary>The ranking race: the player and six rivals try to reach the highest combat rate. The rivals get stronger while the player is away.</summary>
[InLobby]
public sealed class UIPopupRanking : UIPopup
{
    public required UIRankingReward reward;   // the prize for everybody below third place
    public required UIRankingReward rewardRank1;
    public required UIRankingReward rewardRank2;
    public required UIRankingReward rewardRank3;
    public required Entity finished;
    public required Text txtStart;
    public required Text txtGoal;
    public required UIStartRanking uiStartRanking;
    public required UIStartRanking uiEndRanking;
    public UIRankingPlayer[] players = [];

    private const float LookSec = 10;

    private Task showing = Task.CompletedTask;
    private Pace look;

    private static DataBase Data => DataBase.Current;

    private static RankingDataWrapper Race => Data.GetLobby().GetRanking();

    protected override void OnOpen()
    {
        base.OnOpen();
        SetUp();
    }

    protected override void OnClose()
    {
        CancelTasks();   // stops the moving pictures of the racers; the next opening shows them at their present places
        base.OnClose();
    }

    public void SetUp()
    {
        uiStartRanking.Close();
        uiEndRanking.Close();
        finished.SetActive(false);
        showing = UpdateState(GetCancellationToken());
        showing.Forget();
        Race.ClearChangeRank();   // removes the mark for changed places, as the player sees them now
    }

    // Updates the places now and then, as the rivals also get stronger while the popup is open, and tells at once that the race is over.
    protected override void Tick(float deltaTime)
    {
        if ((look.IsDue(LookSec) || Race.GetState() == RankingState.End) && showing.IsCompleted && !finished.ActiveSelf)
            SetUp();
    }

    private Task UpdateState(CancellationToken token)
    {
        switch (Race.GetState())
        {
            case RankingState.Ready:
                return OnReady(token);
            case RankingState.Doing:
                return OnDoing(token);
            case RankingState.End:
                return OnEnd(token);
            default:
                Close();
                return Task.CompletedTask;
        }
    }

    private async Task OnReady(CancellationToken token)
    {
        Race.StartRace();
        SetUpRewards();
        SetUpPlayers();
        await Show(uiStartRanking, token);
        await OnDoing(token);
        Race.ClearChangeRank();
    }

    private Task OnDoing(CancellationToken token)
    {
        Race.Advance();
        SetUpRewards();
        PrizeOf(Race.GetBot(0).GetRank()).current.SetActive(true);
        return UpdatePlayer(token);
    }

    private async Task OnEnd(CancellationToken token)
    {
        SetUpRewards();
        await UpdatePlayer(token);
        await Show(uiEndRanking, token);
        if (this.GetMode<LobbyMode>() is not { } lobby)
            return;   // the prize can only be given in the lobby, and is claimed another time
        finished.SetActive(true);
        var prize = PrizeOf(Race.GetBot(0).GetRank());
        if (lobby.ClaimRace().Count > 0)
            prize.PlayAcquire();
    }

    private void SetUpRewards()
    {
        txtStart.Content = Race.GetStart().ToString(CultureInfo.InvariantCulture);
        txtGoal.Content = Race.GetGoal().ToString(CultureInfo.InvariantCulture);
        var row = Data.Tables.FindRanking(Race.GetId());
        for (var place = 1; place <= 4; place++)
        {
            var (itemId, amount) = row.GetPrize(place);
            PrizeOf(place).SetUp(itemId, amount);
        }
    }

    private UIRankingReward PrizeOf(int place) => place switch
    {
        1 => rewardRank1,
        2 => rewardRank2,
        3 => rewardRank3,
        _ => reward,
    };

    private void SetUpPlayers()
    {
        for (var i = 0; i < players.Length; i++)
            players[i].SetUp(i);
    }

    private Task UpdatePlayer(CancellationToken token)
    {
        SetUpPlayers();
        return Task.WhenAll(players.Select(player => player.Ani(token)));
    }

    private static async Task Show(UIStartRanking banner, CancellationToken token)
    {
        var seen = false;
        banner.onComplete += OnSeen;
        banner.Open();
        try
        {
            await Wait.Until(() => seen, token);
        }
        finally
        {
            banner.onComplete -= OnSeen;
        }
        banner.Close();

        void OnSeen() => seen = true;
    }
}
