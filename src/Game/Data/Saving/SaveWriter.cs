namespace Game.Data.Saving;

/// <summary>Stores the save on this device, and in the cloud when its turn has come.</summary>
internal sealed class SaveWriter(DataBase dataBase, LocalSave local, CloudCopy cloud)
{
    /// <summary>Stores the save; the disk has it a few frames later.</summary>
    public void SaveInBackground()
    {
        Write(mayUpload: cloud.IsChecked);
        Runtime.Current.Settings.SaveInBackground();
    }

    public void Save(bool mayUpload)
    {
        cloud.AllowUploadNow();
        Write(mayUpload);
        Runtime.Current.Settings.Save();
    }

    /// <summary>Uploads the save whether or not it has changed, and waits for the upload.</summary>
    public Task Flush()
    {
        cloud.ForgetUpload();
        Save(mayUpload: true);
        return cloud.WaitForUpload();
    }

    // Writes the save. If that fails, the last one stays as it was.
    private void Write(bool mayUpload)
    {
        if (dataBase.IsSuspended || dataBase.Data is not { } data)
            return;
        dataBase.ReportSaving();
        try
        {
            dataBase.FollowClock();   // before the save gets its new timestamp, which would hide how far the clock was set back
            (data.idx, data.did) = (LocalSave.PlayerId, Runtime.Current.DeviceId);
            if (!dataBase.MayBeReplaced)   // who has to choose between two copies must see when he last played with each, not that he has just started the game
                data.updateAt = dataBase.Now.Ticks;
            if (dataBase.GetDungeon().IsInProgress())
                dataBase.GetDungeon().SavePlaySec();
            var json = WriteStored(data);
            local.Write(json);
            cloud.Offer(data, json, mayUpload);
        }
        catch (Exception error)
        {
            Log.Error("[DataBase] The save could not be written", error);
        }
    }

    private string WriteStored(UserData data)
    {
        var run = data.dungeon;
        data.dungeon = dataBase.GetDungeon().FindStored();
        try
        {
            return SaveText.Write(data);
        }
        finally
        {
            data.dungeon = run;
        }
    }
}
