using System.Globalization;

namespace Game.Play.Runs;

/// <summary>What is reported and saved when a stage begins.</summary>
public static class StageBegin
{
    private const string StepKey = "TrackingNo";
    private const int NumberedDungeons = 3;   // the first ones count as steps of a player's first hours

    public static void ReportEntry(DungeonMode mode)
    {
        var dungeonId = DataBase.Current.GetDungeon().GetStage().GetDungeon();
        if (DataBase.Current.IsTutorialDungeon() || dungeonId is < 1 or > NumberedDungeons)
            return;
        Runtime.Current.Settings.SetInt(StepKey, dungeonId + 1);
        mode.GetTracking()?.LogStep((dungeonId + 1).ToString(CultureInfo.InvariantCulture) + ":enter");
    }

    /// <summary>The first room is on its way: from here on the time counts.</summary>
    public static void Save(DungeonMode mode)
    {
        var data = DataBase.Current;
        if (!data.GetDungeon().IsOver())
            Runtime.Current.Settings.Delete(StoredNotes.GaveUp);   // that was another run
        data.GetDungeon().ResumePlayClock();
        data.SaveProgress();
        mode.CheckCloudSave();
        mode.GetTracking()?.LogStep("tuto:start");
        mode.GetTracking()?.LogEvent(new EventParam(IsUnique: true, "TutorialStart"));
        data.GetLobby().GetRanking().ReleaseHold();
    }
}
