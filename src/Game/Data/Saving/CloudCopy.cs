using System.Text.Json;
using Game.Platform.Saves;

namespace Game.Data.Saving;

/// <summary>
/// The save in the cloud: the copy found at login, and what is uploaded since. Uploads keep a distance in time, and content that the cloud
/// already has is not sent again.
/// </summary>
public sealed class CloudCopy(LocalSave local)
{
    private const int SecondsWhileAnswering = 3;

    private ICloudSave? backEnd;
    private Task uploadTask = Task.CompletedTask;
    private string name = "";   // the name by which the copy found at login is recognised
    private string storedHash = "";
    private string? lastUploadHash;
    private double nextUploadAt;

    /// <summary>The copy found at login; null when there was none.</summary>
    public UserData? Data { get; private set; }

    /// <summary>The number of the upload that the copy comes from; 0 without a copy.</summary>
    public long Counter { get; private set; }

    /// <summary>Whether the copy has been compared with the save of this device. Only then may an upload replace it.</summary>
    public bool IsChecked { get; set; }

    /// <summary>Whether the copy could not be read. It is kept as a backup in the cloud.</summary>
    public bool IsDamaged { get; private set; }

    public int UploadsSucceeded { get; private set; }

    /// <summary>
    /// Whether the copy lacks changes that came too soon after the last upload and may be sent now, in case the player goes on with another device.
    /// </summary>
    public bool IsOverdue => IsChecked && nextUploadAt < Now && uploadTask.IsCompleted && local.IsDirty;

    private static double Now => Runtime.Current.Clock.RealTime;

    private static int Interval => FirestoreCloudSave.IsAnswerWindowOpen() ? SecondsWhileAnswering : CloudSaveFactory.IntervalSec;

    private ICloudSave BackEnd => backEnd ??=
        CloudSaveFactory.Create(() => LocalSave.UserSaveKey, () => LocalSave.BackupSlotName, () => LocalSave.PlayerSlotName);

    /// <summary>Reads the copy once. If that fails nothing is uploaded until a later call succeeds, as the cloud may hold a newer save.</summary>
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

    /// <summary>Drops a copy that the game cannot go on with; the next upload replaces it.</summary>
    public void GiveUp()
    {
        UploadBackup(Data);
        (Data, IsDamaged, IsChecked) = (null, true, true);
    }

    public void Reset() => (Data, Counter, backEnd, IsChecked, IsDamaged, lastUploadHash) = (null, 0, null, false, false, null);

    /// <summary>
    /// Whether the cloud holds progress that the save of this device lacks. That is any copy which this device has not uploaded and the
    /// player has not decided about. The number of the copy says nothing, because failed uploads raise the number too. Nor does the id of
    /// its device: it is the same on two computers when the player has copied his files from one to the other.
    /// </summary>
    public bool IsNewsFor(UserData data) => !local.SettledCopies.Contains(name)
        // The uploads of older versions are not known by name, so values are compared.
        && (local.NotesUploads || Data!.did != data.did || Data.record.signupAt != data.record.signupAt || Data.num > data.num);

    /// <summary>The copy holds nothing new for this device, or the player has decided about it; either way he is not asked again.</summary>
    public void MarkSettled()
    {
        if (!local.SettledCopies.Contains(name))
            local.SettledCopies = [name];
    }

    public void AllowUploadNow() => nextUploadAt = 0;

    /// <summary>Lets the next save be uploaded even when its content already was.</summary>
    public void ForgetUpload() => lastUploadHash = null;

    /// <summary>Uploads a save that was just stored on this device if it is time for that, and else marks it as missing in the cloud.</summary>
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
        var copy = NameOf(data);
        // Three names are enough: without a connection the first upload waits for hours, and of those behind it only the last is ever sent.
        local.SettledCopies = [.. local.SettledCopies.Take(2), copy];
        data.num = Math.Max(data.num, Counter) + 1;
        lastUploadHash = storedHash;
        uploadTask = UploadAsync(json, data.num, storedHash, copy);
        uploadTask.Forget();
    }

    public Task WaitForUpload() => uploadTask;

    /// <summary>Keeps a copy that is about to be replaced as a backup in the cloud.</summary>
    public void UploadBackup(UserData? data)
    {
        if (data != null)
            BackEnd.SaveBackupAsync(SaveText.Write(data)).Forget();
    }

    private static string NameOf(UserData data) => $"{data.did}:{data.num}:{data.updateAt}";

    private void Take(CloudPayload payload)
    {
        try
        {
            Data = SaveText.Read(payload.Json!);
            Counter = Math.Max(payload.Num, Data.num + 1);   // the platform's saved games store no upload number, so it is taken from the save
            name = NameOf(Data);
        }
        catch (JsonException error)
        {
            Log.Warning($"[CloudSave] The copy cannot be read: {error.Message}");
            Counter = payload.Num;
            BackEnd.SaveBackupAsync(payload.Json!).Forget();
            GiveUp();
        }
    }

    private async Task UploadAsync(string json, long num, string hash, string copy)
    {
        var (place, isStored) = (BackEnd, false);
        try
        {
            isStored = await place.SaveAsync(json, num);
        }
        finally
        {
            if (!isStored && lastUploadHash == hash)
                lastUploadHash = null;   // the upload has failed; without the hash the next save tries again
        }
        if (place != backEnd)
            return;   // the player has changed to another account meanwhile
        var settled = local.SettledCopies;
        local.SettledCopies = isStored ? [copy, .. settled.SkipWhile(one => one != copy).Skip(1)] : [.. settled.Where(one => one != copy)];
        if (!isStored)
            return;
        UploadsSucceeded++;
        if (storedHash == hash)   // otherwise the save on this device has changed since the upload began
        {
            local.SetDirty(false);
            Runtime.Current.Settings.SaveInBackground();
        }
    }
}
