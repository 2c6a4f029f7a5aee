using Game.Play;
using Game.Play.Runs;
using Game.Sound;
using Game.UI.Rooms;

namespace Game.Rooms.Goals;

/// <summary>The end of a floor of the tower, where the player goes on or leaves.</summary>
public sealed class ATrialClear : GoalPoint<UITrialClear>, IRoomClearListener
{
    private DungeonMode? Mode => this.GetMode<DungeonMode>();

    private static DungeonDataWrapper Run => DataBase.Current.GetDungeon();

    public void OnRoomClear() => Show();

    protected override void Offer(UITrialClear shown)
    {
        shown.OnSelectNext = () => GoNext().Forget();
        shown.OnSelectLeave = Leave;
    }

    protected override void OnOffered(UITrialClear shown)
    {
        if (DataBase.Current.Tables.FindStage(Run.GetStage().GetStage()).NextStage == 0)
            shown.ShowLeaveOnly();
    }

    private Task GoNext() => WithoutInput(async () =>
    {
        if (Mode is not { } mode || !mode.TryEnd())
            return;   // the hero is already leaving
        var (essence, amount) = TowerFloor.Book(mode);
        ACommonLog.FloorCleared(this, Run.GetStage().GetDungeon(), Run.GetStage().GetStage());
        Run.NextStage();
        Run.GetStage().SetUpTrialReadyRoom();
        mode.ApplyStageClearRelics();
        if (amount > 0)
            await mode.News.ReportPrize(essence, amount);
        this.GetSoundManager()?.PlayCue(nameof(ANext), "enterSound", leadsAway: true);
        this.GetGameFramework()?.EnterDungeon();
    });

    private void Leave()
    {
        CloseView();
        if (Mode is { } mode)
            TowerFloor.Leave(mode);
    }
}
