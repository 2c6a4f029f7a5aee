using System.Globalization;
using Game.Play;
using Game.UI.Rooms;

namespace Game.Rooms.Goals;

/// <summary>The end of a floor of the tower: the hero goes on or leaves.</summary>
public sealed class ATrialClear : GoalPoint<UITrialClear>, IRoomClearListener
{
    private DungeonMode? Mode => this.GetMode<DungeonMode>();

    private static DungeonDataWrapper Run => DataBase.Current.GetDungeon();

    public void OnRoomClear() => Show();

    protected override void Offer(UITrialClear shown)
    {
        shown.OnSelectNext = GoNext;
        shown.OnSelectLeave = Leave;
    }

    protected override void OnOffered(UITrialClear shown)
    {
        if (StageQueries.FindStage(DataBase.Current.Tables, Run.GetStage().GetStage()).NextStage == 0)
            shown.ShowLeaveOnly();
    }

    private void GoNext()
    {
        CloseView();
        if (Mode?.TryEnd() != true)
            return;   // he is on his way already
        RecordTopFloor();
        ACommonLog.FloorCleared(this, Run.GetStage().GetDungeon(), Run.GetStage().GetStage());
        Run.NextStage();
        Run.GetStage().SetUpTrialReadyRoom();
        Mode?.ApplyStageClearRelics();
        this.GetGameFramework()?.EnterDungeon();
    }

    private void Leave()
    {
        CloseView();
        RecordTopFloor();
        Mode?.LeaveToResult();
    }

    private void RecordTopFloor()
    {
        if (!Run.IsRoguelikeDungeon())
            return;
        var (tables, stage) = (DataBase.Current.Tables, Run.GetStage());
        var floor = DungeonQueries.GetStageNumber(DungeonQueries.FindDungeon(tables, stage.GetDungeon()), stage.GetStage());
        var records = DataBase.Current.GetRecord();
        if (floor <= records.GetRecord(RecordType.TopRoguelike, 0))
            return;
        records.SetRecord(RecordType.TopRoguelike, floor);
        this.GetTracking()?.LogEvent(new EventParam(IsUnique: false, "MarrowTower", 0, floor.ToString(CultureInfo.InvariantCulture)));
    }
}
