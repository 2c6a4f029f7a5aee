namespace Game.Data.Saving;

/// <summary>Saves when the player leaves the game, for a while or for good.</summary>
internal sealed class SaveOnLeaving(DataBase dataBase)
{
    private bool hasMarkedEnd;

    public void Begin()
    {
        Runtime.Current.Application.FocusChanged += OnFocusChanged;
        Runtime.Current.Application.Leaving += OnLeaving;
        Runtime.Current.Application.Quitting += Save;
    }

    public void End()
    {
        Runtime.Current.Application.FocusChanged -= OnFocusChanged;
        Runtime.Current.Application.Leaving -= OnLeaving;
        Runtime.Current.Application.Quitting -= Save;
    }

    // Time away from the game does not count as play. A side run left in the middle is shown as finished.
    private void OnFocusChanged(bool hasFocus)
    {
        if (!dataBase.IsLoaded)
            return;
        if (!hasFocus)
        {
            Save();
            return;
        }
        var run = dataBase.GetDungeon();
        run.ResumePlayClock();
        if (hasMarkedEnd && run.IsInProgress())
            run.SetEnd(false);
        hasMarkedEnd = false;
    }

    // The next device finds what was played here up to the end.
    private Task OnLeaving()
    {
        Save();
        dataBase.IsSuspended = true;
        return dataBase.WaitForUpload();
    }

    private void Save()
    {
        if (!dataBase.IsLoaded)
            return;
        var run = dataBase.GetDungeon();
        if (run.IsInProgress() && run.IsSubDungeon() && !run.IsEnd())
            run.SetEnd(hasMarkedEnd = true);
        dataBase.ReportClosing();
        dataBase.SaveNow();
    }
}
