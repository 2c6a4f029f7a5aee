using System.Globalization;
using Game.Play;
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
        RecordTopFloor();
        var (essence, amount) = TakePrize(mode);
        ACommonLog.FloorCleared(this, Run.GetStage().GetDungeon(), Run.GetStage().GetStage());
        Run.NextStage();
        Run.GetStage().SetUpTrialReadyRoom();
        mode.ApplyStageClearRelics();
        if (amount > 0)
            await mode.News.ReportPrize(essence, amount);
        this.GetGameFramework()?.EnterDungeon();
    });

    // Leaves the tower; the result then lists the prize.
    private void Leave()
    {
        CloseView();
        if (Mode is not { } mode || !mode.TryEnd())
            return;
        RecordTopFloor();
        TakePrize(mode);
        mode.LeaveToResult();
    }

    private static (int Essence, int Amount) TakePrize(DungeonMode mode)
    {
        var prize = Run.IsRoguelikeDungeon() ? Run.GetRoguelike().GetPrize(Run.GetStage().GetStage()) : default;
        if (prize.Amount > 0)
            mode.AddRunItem(prize.ItemId, prize.Amount);
        return prize;
    }

    private void RecordTopFloor()
    {
        if (!Run.IsRoguelikeDungeon())
            return;
        var (tables, stage) = (DataBase.Current.Tables, Run.GetStage());
        var floor = DungeonQueries.GetStageNumber(tables.FindDungeon(stage.GetDungeon()), stage.GetStage());
        var records = DataBase.Current.GetRecord();
        if (floor <= records.GetRecord(RecordType.TopRoguelike, 0))
            return;
        records.SetRecord(RecordType.TopRoguelike, floor);
        this.GetTracking()?.LogEvent(new EventParam(IsUnique: false, "MarrowTower", 0, floor.ToString(CultureInfo.InvariantCulture)));
    }
}
