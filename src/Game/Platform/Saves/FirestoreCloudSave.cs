using Game.Platform.Cloud;
using Zantor.Files;

namespace Game.Platform.Saves;

/// <summary>
/// Keeps the save in the account's documents. Storing a save also claims the session for this device; the static members pass on to that
/// session (see <see cref="SessionLock"/>).
/// </summary>
public sealed class FirestoreCloudSave(CloudServices services) : ICloudSave
{
    private long lastSavedNum = -1;
    private long newestNum = -1;
    private Task lastWrite = Task.CompletedTask;

    public FirestoreCloudSave()
        : this(CloudServices.Current)
    {
    }

    public static event Action SessionLost
    {
        add => Session.SessionLost += value;
        remove => Session.SessionLost -= value;
    }

    public static string SessionId => Session.SessionId;

    public static bool IsReady => Session.IsReady;

    /// <summary>Uploads the latest changes. Called when another device asks whether the game still runs on this one, before it gets an answer.</summary>
    public static Func<Task>? FlushBeforeAnswer
    {
        get => Session.FlushBeforeAnswer;
        set => Session.FlushBeforeAnswer = value;
    }

    private static SessionLock Session => CloudServices.Current.Session;

    public static Task<SessionInfo> InspectSessionAsync() => Session.InspectSessionAsync();

    public static Task<bool> ClaimSessionAsync() => Session.ClaimSessionAsync();

    public static void StartWatching() => Session.StartWatching();

    public static void StopWatching() => Session.StopWatching();

    public static Task RequestHandoverAsync() => Session.RequestHandoverAsync();

    public static Task<bool> ChallengeOwnerAsync() => Session.ChallengeOwnerAsync();

    public static Task CheckSessionLostAsync() => Session.CheckSessionLostAsync();

    public static void MarkReady() => Session.SetReady(true);

    public static void SetReady(bool ready) => Session.SetReady(ready);

    public static bool IsAnswerWindowOpen() => Session.IsAnswerWindowOpen();

    public static void ResetSession() => Session.ResetSession();

    public static string CurrentDocument(string userId) => $"users/{userId}/save/current";

    public static string PreviousDocument(string userId) => $"users/{userId}/save/previous";

    public async Task<CloudPayload> LoadAsync()
    {
        if (services.Account.UsableId is not { } userId)
            return CloudPayload.Fail();
        try
        {
            var document = await services.Documents.Get(CurrentDocument(userId));
            if (!document.Exists)
                return document.IsFromCache ? CloudPayload.Fail() : CloudPayload.Missing();
            if (document.Find<byte[]>("payload") is not { } bytes)
                return CloudPayload.Missing();
            var json = Unpack(bytes);
            if (json.Length == 0 && document.IsFromCache)
                return CloudPayload.Fail();   // the device's own copy is damaged, but the server may have a whole one
            if (json.Length == 0)
                await StoreBackup(userId, bytes);   // the damaged save is kept as a backup, because the next save replaces it
            // A save with the highest possible number could never be replaced, so its number is ignored.
            return CloudPayload.Found(json, document.FindNumber("num") is { } num and < long.MaxValue ? num : -1);
        }
        catch (Exception error)
        {
            Log.Warning($"[CloudSave] Loading failed: {error.Message}");
            return CloudPayload.Fail();
        }
    }

    public async Task<bool> SaveAsync(string json, long num)
    {
        if (services.Account.UsableId is not { } userId || json.Length == 0 || lastSavedNum >= num)
            return false;

        // Saves are written one at a time, and those that a newer one has overtaken are skipped. So an old save never replaces a newer one.
        newestNum = Math.Max(newestNum, num);
        var before = lastWrite;
        var written = new TaskCompletionSource();
        lastWrite = written.Task;
        try
        {
            var payload = await Runtime.Current.Background.Run(() => GZip.CompressString(json));
            await before;
            if (num < newestNum || lastSavedNum >= num || services.Account.UsableId != userId)
                return false;
            await services.Documents.SetMerged(CurrentDocument(userId), new Dictionary<string, object?>
            {
                ["payload"] = payload,
                ["num"] = num,
                ["version"] = (long)UserData.CurrentVersion,
                ["updatedAt"] = CloudValue.ServerTime,
                ["platform"] = PlatformName.Current,
                ["sessionId"] = services.Session.SessionId,
                ["sessionDeviceId"] = services.DeviceId,
                ["sessionAt"] = CloudValue.ServerTime,
            });
            lastSavedNum = num;
            services.Session.OnSaved();
            return true;
        }
        catch (Exception error)
        {
            Log.Warning($"[CloudSave] Storing save {num} failed: {error.Message}");
            if (error is CloudException { Code: CloudException.PermissionDenied } && services.Account.UsableId == userId)
                await services.Session.CheckSessionLostAsync();
            return false;
        }
        finally
        {
            written.SetResult();
        }
    }

    public async Task<bool> SaveBackupAsync(string json)
    {
        if (services.Account.UsableId is not { } userId || json.Length == 0)
            return false;
        try
        {
            await StoreBackup(userId, await Runtime.Current.Background.Run(() => GZip.CompressString(json)));
            return true;
        }
        catch (Exception error)
        {
            Log.Warning($"[CloudSave] Storing the backup failed: {error.Message}");
            return false;
        }
    }

    /// <summary>Forgets the number of the last save, so that the next one is stored whatever its number is.</summary>
    public void ResetLastSavedNum() => lastSavedNum = newestNum = -1;

    private static string Unpack(byte[] payload)
    {
        try
        {
            return GZip.IsGZip(payload) ? GZip.DecompressString(payload) : FileUtil.ToText(payload);
        }
        catch (InvalidDataException)
        {
            return "";
        }
    }

    private Task StoreBackup(string userId, byte[] payload) => services.Documents.SetMerged(PreviousDocument(userId), new Dictionary<string, object?>
    {
        ["payload"] = payload,
        ["savedAt"] = CloudValue.ServerTime,
        ["reason"] = "conflict-or-switch",
    });
}
