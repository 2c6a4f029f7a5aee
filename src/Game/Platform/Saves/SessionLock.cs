using Game.Platform.Cloud;

namespace Game.Platform.Saves;

/// <summary>
/// Keeps an account on one device at a time. The save's document names the session that plays. Another device asks whether that session is
/// still active before it takes over. The device that has lost the session reports it once and stops uploading.
/// </summary>
public sealed class SessionLock(CloudServices services)
{
    private const double InspectSeconds = 15;
    private const double AnswerSeconds = 8;
    private const double SecondsBetweenReads = 0.4;
    private const double AnswerWindowSeconds = 60;
    private const double HeartbeatSeconds = 300;

    private IDisposable? listener;
    private bool ownsSession;
    private bool lostRaised;
    private bool heartbeatRunning;
    private double answerWindowEnd;
    private string? lastAnsweredChallenge;

    public event Action? SessionLost;

    public string SessionId { get; } = Guid.NewGuid().ToString("N");

    public bool IsReady { get; private set; }

    public Func<Task>? FlushBeforeAnswer { get; set; }

    private static double Now => Runtime.Current.Clock.RealTime;

    private string? Document => services.Account.UsableId is { } userId ? FirestoreCloudSave.CurrentDocument(userId) : null;

    public async Task<SessionInfo> InspectSessionAsync()
    {
        var info = new SessionInfo(SessionState.Unknown, null, null, null);
        if (Document is not { } path)
            return info;
        try
        {
            var document = await Wait.AtMost(InspectSeconds, services.Documents.GetFromServer(path));
            if (!document.Exists)
                return info with { State = SessionState.NoSave };
            info = info with
            {
                OwnerDeviceId = document.Find<string>("sessionDeviceId"),
                OwnerPlatform = document.Find<string>("platform"),
                OwnerSessionAt = document.FindTime("sessionAt") ?? document.FindTime("updatedAt"),
            };
            if (string.IsNullOrEmpty(info.OwnerDeviceId) || info.OwnerDeviceId == services.DeviceId)
                return info with { State = SessionState.Mine };
            return info with { State = await ChallengeOwnerAsync() ? SessionState.ActiveOther : SessionState.StaleOther };
        }
        catch (Exception error)
        {
            Log.Warning($"[Session] Inspecting failed: {error.Message}");
            return info;
        }
    }

    /// <summary>
    /// Asks the device that holds the session whether it is still playing. If the question cannot be sent, the result is true, so that the player decides who
    /// may play.
    /// </summary>
    public async Task<bool> ChallengeOwnerAsync()
    {
        if (Document is not { } path)
            return true;
        try
        {
            // An answer to an earlier question is none to this one, even if the server's clock was ahead then and its time still lies in the future.
            var earlier = (await Wait.AtMost(AnswerSeconds, services.Documents.GetFromServer(path))).FindTime("aliveAt");
            var question = new Dictionary<string, object?> { ["challengeBy"] = SessionId, ["challengeAt"] = CloudValue.ServerTime };
            await Wait.AtMost(AnswerSeconds, services.Documents.Update(path, question));   // without a time limit, a device that is offline would wait here for its connection
            for (var deadline = Now + AnswerSeconds; Now < deadline;)
            {
                await Wait.RealSeconds(SecondsBetweenReads);
                var document = await services.Documents.GetFromServer(path);
                if (!document.Exists)
                    return false;
                if (document.Find<string>("challengeBy") != SessionId)
                    return true;
                if (document.FindTime("challengeAt") is { } asked && document.FindTime("aliveAt") is { } answered && answered >= asked && answered != earlier)
                    return true;
            }
            return false;
        }
        catch (Exception error)
        {
            Log.Warning($"[Session] Asking the owner failed: {error.Message}");
            return true;
        }
    }

    public async Task RequestHandoverAsync()
    {
        if (Document is not null)
            await ChallengeOwnerAsync();
    }

    public async Task<bool> ClaimSessionAsync()
    {
        if (Document is not { } path)
            return false;
        try
        {
            var document = await services.Documents.GetFromServer(path);
            if (!document.Exists)
            {
                lostRaised = false;   // the account has no save yet; the first save will claim the session
                return true;
            }
            if (document.Find<string>("sessionId") == SessionId)
                return true;
            await Wait.AtMost(AnswerSeconds, WriteClaim(path));
            (lostRaised, ownsSession) = (false, true);
            return true;
        }
        catch (Exception error)
        {
            Log.Warning($"[Session] Claiming failed: {error.Message}");
            return false;
        }
    }

    public void StartWatching()
    {
        if (listener is not null || Document is not { } path)
            return;
        listener = services.Documents.Listen(path, OnSessionSnapshot);
        HeartbeatLoopAsync().Forget();
    }

    public void StopWatching()
    {
        ownsSession = false;
        listener?.Dispose();
        listener = null;
    }

    public async Task CheckSessionLostAsync()
    {
        if (lostRaised || Document is not { } path)
            return;
        try
        {
            var document = await services.Documents.GetFromServer(path);
            if (document.Find<string>("sessionId") is { } owner && owner != SessionId && path == Document)
                RaiseLost();
        }
        catch (Exception error)
        {
            Log.Warning($"[Session] Looking for the owner failed: {error.Message}");
        }
    }

    public void SetReady(bool ready) => IsReady = ready;

    /// <summary>
    /// Whether this device has just told another one that it is still playing. The other one may be about to take over, so the save is uploaded more often.
    /// </summary>
    public bool IsAnswerWindowOpen() => Now < answerWindowEnd;

    public void ResetSession()
    {
        StopWatching();
        lastAnsweredChallenge = null;
        IsReady = lostRaised = false;
        answerWindowEnd = 0;
    }

    internal void OnSaved()
    {
        if (listener is not null)
            ownsSession = true;
    }

    private Task WriteClaim(string path) => services.Documents.Update(path, new Dictionary<string, object?>
    {
        ["sessionId"] = SessionId,
        ["sessionDeviceId"] = services.DeviceId,
        ["sessionAt"] = CloudValue.ServerTime,
    });

    private void OnSessionSnapshot(CloudSnapshot document)
    {
        if (document.IsFromCache || document.HasPendingWrites || document.Find<string>("sessionId") is not { } owner)
            return;
        if (owner == SessionId)
        {
            ownsSession = true;
            AnswerChallengeIfAny(document);
        }
        else if (ownsSession)
        {
            RaiseLost();
        }
    }

    private void RaiseLost()
    {
        if (lostRaised)
            return;
        lostRaised = true;
        SessionLost?.Invoke();
    }

    private void AnswerChallengeIfAny(CloudSnapshot document)
    {
        var challenger = document.Find<string>("challengeBy");
        if (string.IsNullOrEmpty(challenger) || challenger == SessionId || document.FindTime("challengeAt") is not { } askedAt)
            return;
        var challenge = $"{challenger}@{askedAt.Ticks}";
        if (challenge == lastAnsweredChallenge)
            return;
        lastAnsweredChallenge = challenge;
        AnswerAsync(document.Path).Forget();
    }

    private async Task AnswerAsync(string path)
    {
        answerWindowEnd = Now + AnswerWindowSeconds;
        try
        {
            if (FlushBeforeAnswer is { } flush)
                await flush();
        }
        catch (Exception error)
        {
            Log.Warning($"[Session] Uploading before the answer failed: {error.Message}");
        }
        try
        {
            await services.Documents.Update(path, new Dictionary<string, object?> { ["aliveAt"] = CloudValue.ServerTime });
        }
        catch (CloudException error)
        {
            Log.Warning($"[Session] The answer failed: {error.Message}");
        }
    }

    private async Task HeartbeatLoopAsync()
    {
        if (heartbeatRunning)
            return;
        heartbeatRunning = true;
        while (listener is not null && !lostRaised)
        {
            await Wait.RealSeconds(HeartbeatSeconds);
            if (listener is null || lostRaised)
                break;
            if (Document is { } path)
                await Beat(path);
        }
        heartbeatRunning = false;
    }

    private async Task Beat(string path)
    {
        try
        {
            var document = await services.Documents.GetFromServer(path);
            if (path != Document || lostRaised)
                return;
            // While this device slept, another one may have taken over the session. This device must neither take it back nor leave a claim that waits for a
            // connection.
            if (document.Find<string>("sessionId") is { } owner && owner != SessionId)
                RaiseLost();
            else if (document.Exists)   // before the first save there is no session to renew
                await services.Documents.Update(path, new Dictionary<string, object?> { ["sessionAt"] = CloudValue.ServerTime });
        }
        catch (Exception error)
        {
            Log.Warning($"[Session] The heartbeat failed: {error.Message}");
            if (error is CloudException { Code: CloudException.PermissionDenied })
                await CheckSessionLostAsync();
        }
    }
}
