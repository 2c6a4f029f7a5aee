namespace Game.Play.Runs;

public static class StageBegin
{
    private const int NumberedDungeons = 3;   // in reports, a new player's first dungeons count as numbered steps

    public static void ReportEntry(DungeonMode mode)
    {
        var dungeonId = DataBase.Current.GetDungeon().GetStage().GetDungeon();
        if (DataBase.Current.IsTutorialDungeon() || dungeonId is < 1 or > NumberedDungeons)
            return;
        Runtime.Current.Settings.SetInt(StoredNotes.StepNumber, dungeonId + 1);
        TrackingEvents.LogNumberedStep(mode.GetTracking(), "enter");
    }

    /// <summary>Called when the first room is being loaded; the play time counts from here.</summary>
    public static void Save(DungeonMode mode)
    {
        var data = DataBase.Current;
        if (!data.GetDungeon().IsOver())
        {
            // Deletes what an earlier run has noted.
            Runtime.Current.Settings.Delete(StoredNotes.GaveUp);
            Runtime.Current.Settings.Delete(StoredNotes.BestTime);
            if (data.GetDungeon().IsNormalDungeon())
                Runtime.Current.Settings.Delete(StoredNotes.NewStar);
        }
        data.GetDungeon().ResumePlayClock();
        data.SaveProgress();
        mode.CheckCloudSave();
        mode.GetTracking()?.LogStep("tuto:start");
        mode.GetTracking()?.LogEvent(new EventParam(IsUnique: true, "TutorialStart"));
        data.GetLobby().GetRanking().ReleaseHold();
    }
}
