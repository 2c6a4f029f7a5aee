using System.Text.Json;
using Game.Platform.Saves;

namespace Game.Data.Saving;

/// <summary>
/// The save in the cloud: what was there at login, and what is sent since. Uploads keep a distance in time, and content
/// that the cloud has is not sent again.
/// </summary>
public sealed class CloudCopy(LocalSave local)
{
    private const int SecondsWhileAnswering = 3;

    private ICloudSave? backEnd;
    private Task uploadTask = Task.CompletedTask;
    private bool isOwn;        // this device has made it
    private string name = "";   // no other copy has it
    private string storedHash = "";
    private string? lastUploadHash;
    private double nextUploadAt;

    /// <summary>What was read at login, null when there was none.</summary>
    public UserData? Data { get; private set; }

    /// <summary>The number of the upload that brought it; 0 without a copy.</summary>
    public long Counter { get; private set; }

    /// <summary>The two copies have been compared, so that an upload replaces nothing unseen.</summary>
    public bool IsChecked { get; set; }

    /// <summary>There was a copy that nobody can read. It is kept beside the next one.</summary>
    public bool IsDamaged { get; private set; }

    public int UploadsSucceeded { get; private set; }

    /// <summary>It lacks what came too soon after the last upload, and could have it now: another device may be next.</summary>
    public bool IsOverdue => IsChecked && nextUploadAt < Now && uploadTask.IsCompleted && local.IsDirty;

    private static double Now => Runtime.Current.Clock.RealTime;

    private static int Interval => FirestoreCloudSave.IsAnswerWindowOpen() ? SecondsWhileAnswering : CloudSaveFactory.IntervalSec;

    private ICloudSave BackEnd => backEnd ??=
        CloudSaveFactory.Create(() => LocalSave.UserSaveKey, () => LocalSave.BackupSlotName, () => LocalSave.PlayerSlotName);

    /// <summary>Reads the copy once. When that fails nobody knows what is there, and nothing is uploaded until a later call finds out.</summary>
    public async Task Load()
    {
        if (Data != null || IsChecked)
            return;
        var payload = await BackEnd.LoadAsync();
        if (payload.Exists)
            Take(payload);
        else
            IsChecked = !payload.Failed;
    }

    /// <summary>Nobody can play with the copy: the next upload takes its place.</summary>
    public void GiveUp()
    {
        UploadBackup(Data);
        (Data, IsDamaged, IsChecked) = (null, true, true);
    }

    /// <summary>Forgets the copy and the account that it belongs to.</summary>
    public void Reset() => (Data, Counter, backEnd, IsChecked, IsDamaged, lastUploadHash) = (null, 0, null, false, false, null);

    /// <summary>
    /// Whether the cloud holds progress that the save of this device does not contain. What another device has brought is
    /// news until it was taken over or turned down: numbers cannot tell, because uploads that fail raise them too.
    /// </summary>
    public bool IsNewsFor(UserData data) =>
        isOwn && Data!.record.signupAt == data.record.signupAt ? data.num < Data.num : local.SettledCopy != name;

    /// <summary>The player goes on with this copy, or against it.</summary>
    public void MarkSettled() => local.SettledCopy = name;

    public void AllowUploadNow() => nextUploadAt = 0;

    /// <summary>Lets the next save go up even when its content did before.</summary>
    public void ForgetUpload() => lastUploadHash = null;

    /// <summary>Decides about a save that was just stored on this device, and marks it while the cloud lacks something of it.</summary>
    public void Offer(UserData data, string json, bool mayUpload)
    {
        storedHash = SaveText.ContentHash(json);
        if (!mayUpload || !local.IsOfCurrentAccount || nextUploadAt >= Now)
        {
            local.SetDirty(true);
            return;
        }
        nextUploadAt = Now + Interval;
        if (storedHash == lastUploadHash)
        {
            local.SetDirty(!uploadTask.IsCompleted);
            return;
        }
        local.SetDirty(true);
        data.num = Math.Max(data.num, Counter) + 1;
        lastUploadHash = storedHash;
        uploadTask = UploadAsync(json, data.num, storedHash);
        uploadTask.Forget();
    }

    public Task WaitForUpload() => uploadTask;

    /// <summary>Keeps a copy that is about to be dropped, beside the one that counts.</summary>
    public void UploadBackup(UserData? data)
    {
        if (data != null)
            BackEnd.SaveBackupAsync(SaveText.Write(data)).Forget();
    }

    private void Take(CloudPayload payload)
    {
        try
        {
            Data = SaveText.Read(payload.Json!);
            Counter = Math.Max(payload.Num, Data.num + 1);   // saved games keep no number beside the copy
            (isOwn, name) = (Data.did == Runtime.Current.DeviceId, $"{Data.did}:{Data.num}:{Data.updateAt}");
        }
        catch (JsonException error)
        {
            Log.Warning($"[CloudSave] The copy cannot be read: {error.Message}");
            Counter = payload.Num;
            BackEnd.SaveBackupAsync(payload.Json!).Forget();
            GiveUp();
        }
    }

    private async Task UploadAsync(string json, long num, string hash)
    {
        var isStored = false;
        try
        {
            isStored = await BackEnd.SaveAsync(json, num);
        }
        finally
        {
            if (!isStored && lastUploadHash == hash)
                lastUploadHash = null;   // the next save tries again
        }
        if (!isStored)
            return;
        UploadsSucceeded++;
        if (storedHash == hash)   // else there are newer changes on this device
        {
            local.SetDirty(false);
            Runtime.Current.Settings.SaveInBackground();
        }
    }
}
