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

    // Uploads the last changes, so that another device can go on from here.
    private Task OnLeaving()
    {
        Save();
        dataBase.IsSuspended = true;
        return dataBase.WaitForUpload();
    }

    public void Save()
    {
        if (!dataBase.IsLoaded)
            return;
        dataBase.ReportClosing();
        var run = dataBase.GetDungeon();
        var isLeft = run.IsInProgress() && run.IsSubDungeon() && !run.IsEnd();
        if (isLeft)
            run.SetEnd(true);   // ends the run only in the stored save: a player who comes back before the program ends goes on
        dataBase.SaveNow();
        if (isLeft)
            run.SetEnd(false);
    }
}
