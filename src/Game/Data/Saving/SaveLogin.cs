using Game.Platform.Accounts;
using Game.Platform.Games;
using Game.Platform.Saves;

namespace Game.Data.Saving;

/// <summary>
/// Finds the save to play with: that of this device, the copy in the cloud, or a new one. The two copies are compared only after the login,
/// so that a slow cloud does not delay the player.
/// </summary>
internal sealed class SaveLogin(DataBase dataBase, LocalSave local, CloudCopy cloud)
{
    private const double AccountSeconds = 10;
    private const double CloudSeconds = 20;
    private const double CompareSeconds = 30;
    private const double FlushSeconds = 10;

    private bool isComparing;
    private bool wasDirty;   // whether the cloud lacked changes at the login; noted because entering a mode saves before the copies are compared
    private bool hadCopy;    // whether the cloud had a copy at the login
    private bool wasNew;
    private bool startsAnew;
    private bool takesCopy;   // whether the cloud copy replaces this save when the title is next shown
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
            dataBase.Unbind();   // an incomplete save must not be stored
            Log.Error("[DataBase] The login failed", error);
        }
    }

    /// <summary>Goes on with the cloud copy or a new save. The damaged text stays stored until the first save after that replaces it.</summary>
    public Task ReplaceDamagedSave()
    {
        startsAnew = true;
        return Load();
    }

    /// <param name="onConflict">lets the player choose between the copies; when null, the one given last is used</param>
    public async Task CheckCloudData(Action? onConflict)
    {
        askPlayer = onConflict ?? askPlayer;
        if (isComparing || cloud.IsChecked || dataBase.SessionLost)
            return;
        isComparing = true;
        try
        {
            await cloud.Load();   // again, because reading the copy may have failed at the login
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

    // The copy is taken over at the next title: a run still on the screen would otherwise go on in the other save.
    public void AdoptCloudSave() => takesCopy = true;

    public void ResetCloudState()
    {
        LeaveOldAccount();
        cloud.Reset();
    }

    public async Task PrepareAccountSwitch()
    {
        var flush = dataBase.FlushCloudAsync();
        await Wait.Until(() => flush.IsCompleted, FlushSeconds);   // waits only some seconds for the upload: what it does not send is still stored on this device
        dataBase.BackupLocalSave();
    }

    /// <summary>Ends the use of the save and of its copy in the cloud. Both stay stored.</summary>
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
            data.num = Math.Max(data.num, cloud.Counter);   // so that the next upload counts as newer than the copy in the cloud
            cloud.MarkSettled();
            cloud.IsChecked = true;
            dataBase.SaveProgress();   // otherwise what was stored since the login would count as progress that the cloud lacks
        }
        else if (!MayTakeUnasked(data) || (!hadCopy && !(wasNew && data.isTutorialDungeon)))   // taking the copy would lose progress of this device, so the player decides
        {
            askPlayer?.Invoke();
        }
        else
        {
            AdoptCloudSave();
            dataBase.ReportReplaced();
        }
    }

    // Whether the cloud copy may replace this save without asking the player. A smaller number than this save has means that the cloud has lost its latest
    // copies and shows an older one.
    private bool MayTakeUnasked(UserData data) => !wasDirty && data.num <= cloud.Data!.num;

    private static bool IsSignedIn() => CloudSaveFactory.UsesAccount ? AuthService.IsSignedIn : PlatformServices.IsAuthenticated();

    // Lets go of the save when another account has signed in: progress of one account must never be stored for another.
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
            LoginReports.SendSignup(dataBase);
        }
        if (cloud.Data != null)
            cloud.MarkSettled();
        await Wait.ForTime();
        dataBase.SaveProgress();
        local.SetDirty(false);   // the player has not played yet, so the cloud lacks nothing
        startsAnew = false;
    }

    private void GoOn()
    {
        try
        {
            var data = local.Read();
            // The newer copy is taken over now, before the player resumes a run that he has already finished on another device.
            if (cloud.Data != null && cloud.IsNewsFor(data) && MayTakeUnasked(data) && TryTakeCopy(data))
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

    // Goes on with the cloud copy. Returns false when there is none or the game cannot use it.
    private bool TryOpenCopy()
    {
        if (cloud.Data is not { } copy)
            return false;
        Runtime.Current.Settings.Delete(StoredNotes.SeasonRest);   // it came with the save that the copy replaces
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

    // A player who had a save, here or in the cloud, must be told when none of it can be read, and not just get a new one.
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
