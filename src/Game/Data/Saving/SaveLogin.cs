using Game.Platform.Accounts;
using Game.Platform.Games;
using Game.Platform.Saves;

namespace Game.Data.Saving;

/// <summary>
/// Finds the save to play with: that of this device, the copy in the cloud, or a new one. The copies are compared only
/// after the login, so that a slow cloud keeps nobody from playing.
/// </summary>
internal sealed class SaveLogin(DataBase dataBase, LocalSave local, CloudCopy cloud)
{
    private const double AccountSeconds = 10;
    private const double CloudSeconds = 20;
    private const double CompareSeconds = 30;
    private const double FlushSeconds = 10;

    private bool isComparing;
    private bool wasDirty;   // at the login: entering a mode saves before the copies are compared
    private bool hadCopy;    // then too
    private bool wasNew;
    private bool startsAnew;
    private bool takesCopy;   // at the next title
    private Action? askPlayer;

    public bool IsLoaded { get; private set; }

    public bool IsFailed { get; private set; }

    public bool IsDamaged { get; private set; }

    public async Task LoadCloud()
    {
        LeaveOldAccount();
        LocalSave.StorePlayerId();
        await cloud.Load();
    }

    public async Task Load()
    {
        if (CloudSaveFactory.UsesAccount)
        {
            await Wait.Until(() => AuthService.IsSignedIn, AccountSeconds);
            await Wait.Until(() => FirestoreCloudSave.IsReady, CloudSeconds);
        }
        LeaveOldAccount();
        if (takesCopy && dataBase.Data is { } own && !TryTakeCopy(own))
            dataBase.BindRecords(own);
        takesCopy = false;
        if (IsLoaded)
            return;
        if (CloudSaveFactory.UsesAccount)
            local.AdoptAccountKey();
        await Wait.NextFrame();
        await Wait.ForTime();
        IsFailed = IsDamaged = false;
        try
        {
            await Open();
            IsLoaded = true;
            await Wait.ForTime();
            LoginReports.SendLogin(dataBase);
        }
        catch (Exception error)
        {
            IsFailed = true;
            dataBase.Unbind();   // half a save must not be stored
            Log.Error("[DataBase] The login failed", error);
        }
    }

    /// <summary>The damaged text stays where it is until the save that follows has taken its place.</summary>
    public Task ReplaceDamagedSave()
    {
        startsAnew = true;
        return Load();
    }

    /// <param name="onConflict">lets the player choose; whoever knows no way takes the last one</param>
    public async Task CheckCloudData(Action? onConflict)
    {
        askPlayer = onConflict ?? askPlayer;
        if (isComparing || cloud.IsChecked || dataBase.SessionLost)
            return;
        isComparing = true;
        try
        {
            await cloud.Load();   // it may have failed before
            await Wait.Until(() => IsSignedIn() && dataBase.Data != null, CompareSeconds);
            if (dataBase.Data is { } data && cloud.Data != null && !dataBase.SessionLost)
                Compare(data);
        }
        finally
        {
            isComparing = false;
        }
    }

    public void KeepLocalSave()
    {
        cloud.UploadBackup(cloud.Data);
        Settle();
    }

    // A run that is still on the screen would go on in the other save.
    public void AdoptCloudSave() => takesCopy = true;

    public void ResetCloudState()
    {
        LeaveOldAccount();
        cloud.Reset();
    }

    public async Task PrepareAccountSwitch()
    {
        var flush = dataBase.FlushCloudAsync();
        await Wait.Until(() => flush.IsCompleted, FlushSeconds);   // what stays behind is stored on this device
        dataBase.BackupLocalSave();
    }

    /// <summary>Lets go of the save and of its copy in the cloud.</summary>
    public void Forget()
    {
        dataBase.Unbind();
        IsLoaded = takesCopy = false;
        cloud.Reset();
        local.ForgetKey();
    }

    private void Compare(UserData data)
    {
        if (!cloud.IsNewsFor(data))
        {
            data.num = Math.Max(data.num, cloud.Counter);   // so that the next upload counts as newer
            cloud.IsChecked = true;
            dataBase.SaveProgress();   // what has been stored since the login would else pass for progress that the cloud lacks
        }
        else if (wasDirty || (!hadCopy && !(wasNew && data.isTutorialDungeon)))   // what was played since would be missed
        {
            askPlayer?.Invoke();
        }
        else
        {
            AdoptCloudSave();
            dataBase.ReportReplaced();
        }
    }

    private static bool IsSignedIn() => CloudSaveFactory.UsesAccount ? AuthService.IsSignedIn : PlatformServices.IsAuthenticated();

    // What was played with one account must never be stored for another.
    private void LeaveOldAccount()
    {
        if (local.IsOfCurrentAccount)
            return;
        if (IsLoaded)
            dataBase.SaveNow();
        local.IsAbandoned = false;
        Forget();
    }

    private async Task Open()
    {
        if (!local.Exists && !startsAnew)
            CheckFile();
        var isNew = startsAnew || !local.Exists;
        (wasNew, hadCopy, wasDirty) = (isNew, cloud.Data != null, !isNew && local.IsDirty);
        if (isNew)
            await Begin();
        else
            GoOn();
    }

    private async Task Begin()
    {
        if (!TryOpenCopy())
        {
            if (!startsAnew)
                CheckFile();
            await NewSave.Make(dataBase);
            await LoginRefresh.RunSlowly(dataBase, dataBase.Data!);
            await Wait.ForTime();
        }
        LoginReports.SendSignup(dataBase);
        if (cloud.Data != null)
            cloud.MarkSettled();
        await Wait.ForTime();
        dataBase.SaveProgress();
        local.SetDirty(false);   // nothing of it would be missed yet
        startsAnew = false;
    }

    private void GoOn()
    {
        try
        {
            var data = local.Read();
            // Before a run begins that another device has long ended.
            if (!wasDirty && cloud.Data != null && cloud.IsNewsFor(data) && TryTakeCopy(data))
                return;
            Use(data);
            dataBase.RefreshOnLogin();
        }
        catch (Exception)
        {
            IsDamaged = true;
            local.KeepDamaged();
            throw;
        }
    }

    // A copy with which nobody can play must not keep the player out.
    private bool TryOpenCopy()
    {
        if (cloud.Data is not { } copy)
            return false;
        try
        {
            Use(copy);
            dataBase.RefreshOnLogin();
            return true;
        }
        catch (Exception error)
        {
            Log.Error("[DataBase] The copy in the cloud cannot be used", error);
            cloud.GiveUp();
            return false;
        }
    }

    // The player must hear of it when he had a save, here or in the cloud, and none of it could be read.
    private void CheckFile()
    {
        var file = Runtime.Current.Settings.DamagedFile;
        if (file == null && !cloud.IsDamaged)
            return;
        IsDamaged = true;
        throw new InvalidDataException($"The save was in {file ?? "the cloud"}, which is damaged");
    }

    private void Use(UserData data)
    {
        var version = data.Version;
        data.Version = UserData.CurrentVersion;
        dataBase.BindRecords(data);
        SaveMigration.MigrateSave(dataBase, data, version);
    }

    private bool TryTakeCopy(UserData own)
    {
        if (!TryOpenCopy())
            return false;
        cloud.UploadBackup(own);
        Settle();
        return true;
    }

    private void Settle()
    {
        cloud.MarkSettled();
        dataBase.Data!.num = Math.Max(dataBase.Data.num, cloud.Counter);
        cloud.IsChecked = !dataBase.SessionLost;
        cloud.ForgetUpload();
        dataBase.SaveNow();
    }
}
