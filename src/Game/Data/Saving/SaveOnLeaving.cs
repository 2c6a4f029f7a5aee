namespace Game.Data.Saving;

/// <summary>Saves when the player leaves the game, for a while or for good.</summary>
internal sealed class SaveOnLeaving(DataBase dataBase)
{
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

    // Time away from the game does not count as play.
    private void OnFocusChanged(bool hasFocus)
    {
        if (!hasFocus)
            Save();
        else if (dataBase.IsLoaded)
            dataBase.GetDungeon().ResumePlayClock();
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
        dataBase.ReportClosing();
        var run = dataBase.GetDungeon();
        var isLeft = run.IsInProgress() && run.IsSubDungeon() && !run.IsEnd();
        if (isLeft)
            run.SetEnd(true);   // in the save alone: whoever comes back in time plays on
        dataBase.SaveNow();
        if (isLeft)
            run.SetEnd(false);
    }
}
