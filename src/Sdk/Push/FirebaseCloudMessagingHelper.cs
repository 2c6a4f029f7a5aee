using Engine;
using Sdk.Remote;

namespace Sdk.Push;

/// <summary>
/// Receives messages that are sent to this installation or to topics, and asks the player whether he allows notifications. There may be
/// only one at a time, in the scene that always stays.
/// </summary>
public sealed class FirebaseCloudMessagingHelper : Component
{
    private const string Tag = "[FCM]";
    private const int TokenAttempts = 5;
    private const double SecondsBetweenAttempts = 0.2;
    private const int ShownEnds = 10;

    public bool _initializeOnAwake = true;
    public string _defaultAndroidTopic = "";
    public string _defaultIosTopic = "";

    private readonly IPushMessaging messaging;
    private readonly AndroidNotificationPermission permission;
    private readonly SynchronizationContext mainThread = Runtime.Current.Routines;
    private Action<bool>? pendingInitializeCallback;
    private bool isInitializing;

    /// <param name="messaging">the messaging service; null for the <see cref="DefaultMessaging"/></param>
    /// <param name="system">shows notifications; null for the player's own system</param>
    public FirebaseCloudMessagingHelper(IPushMessaging? messaging = null, INotificationSystem? system = null)
    {
        this.messaging = messaging ?? DefaultMessaging;
        permission = new AndroidNotificationPermission(system ?? DefaultSystem);
    }

    public event Action<string>? OnTokenReceived;

    public event Action<FirebaseMessage>? OnMessageReceived;

    public event Action<NotificationPermissionStatus>? OnPermissionChanged;

    public event Action<string>? OnError;

    public static FirebaseCloudMessagingHelper? Instance { get; private set; }

    public static IPushMessaging DefaultMessaging { get; set; } = new NoPushMessaging();

    public static INotificationSystem DefaultSystem { get; set; } = new StoredPermission();

    public NotificationPermissionStatus PermissionStatus => permission.GetPermissionStatus();

    public bool IsInitialized { get; private set; }

    public bool HasToken => !string.IsNullOrEmpty(Token);

    public string? Token { get; private set; }

    /// <summary>Shortens a token, so that it can be recognised in a log but not used.</summary>
    public static string? MaskToken(string? token) =>
        token?.Length > 2 * ShownEnds ? $"{token[..ShownEnds]}...{token[^ShownEnds..]}" : token;

    public void SetDefaultTopics(string androidTopic, string iosTopic) => (_defaultAndroidTopic, _defaultIosTopic) = (androidTopic, iosTopic);

    /// <param name="callback">gets whether messages can arrive now; calls made while it starts are answered together</param>
    public void Initialize(Action<bool>? callback = null)
    {
        if (IsInitialized)
        {
            callback?.Invoke(true);
            return;
        }
        pendingInitializeCallback += callback;
        if (isInitializing)
            return;
        if (messaging.IsThere)
            InitializeDependenciesAsync().Forget();
        else
            StartWithoutService();
    }

    /// <param name="callback">gets the token, or null when there is none</param>
    public void GetToken(Action<string?>? callback)
    {
        if (!HasToken && !messaging.IsThere)
            Token = MakeToken();
        if (HasToken)
        {
            callback?.Invoke(Token);
        }
        else if (IsInitialized)
        {
            GetTokenWithRetry(callback).Forget();
        }
        else
        {
            Log.Warning($"{Tag} Not initialized");
            callback?.Invoke(null);
        }
    }

    public void RequestNotificationPermission(Action<NotificationPermissionStatus>? callback) => permission.RequestPermission(Tell(callback));

    /// <param name="callback">gets the status when the player has come back</param>
    public void OpenNotificationSettings(Action<NotificationPermissionStatus>? callback) => permission.OpenNotificationSettings(Tell(callback));

    public void SubscribeToTopic(string topic, Action<bool>? callback = null) =>
        Change(topic, callback, messaging.Subscribe, ("Subscribe", "Subscribed", "to")).Forget();

    public void UnsubscribeFromTopic(string topic, Action<bool>? callback = null) =>
        Change(topic, callback, messaging.Unsubscribe, ("Unsubscribe", "Unsubscribed", "from")).Forget();

    /// <summary>Subscribes to a topic after asking the player for permission, unless he has already answered.</summary>
    public void SubscribeToTopicWithPermission(string topic, Action<bool>? callback = null)
    {
        switch (PermissionStatus)
        {
            case NotificationPermissionStatus.Granted:
                SubscribeToTopic(topic, callback);
                break;
            case NotificationPermissionStatus.Denied:
                Refuse("Permission already denied", callback);
                break;
            default:
                RequestNotificationPermission(status =>
                {
                    if (status == NotificationPermissionStatus.Granted)
                        SubscribeToTopic(topic, callback);
                    else
                        Refuse($"Permission denied: {status}", callback);
                });
                break;
        }
    }

    public void SubscribeToDefaultTopic(Action<bool>? callback = null) => ChangeDefault(SubscribeToTopic, callback);

    public void UnsubscribeFromDefaultTopic(Action<bool>? callback = null) => ChangeDefault(UnsubscribeFromTopic, callback);

    protected override void OnCreated()
    {
        if (Instance.Exists())
        {
            Entity.Destroy();
            return;
        }
        Instance = this;
        if (_initializeOnAwake)
            Initialize();
    }

    protected override void OnDestroyed()
    {
        if (Instance != this)
            return;
        Instance = null;
        permission.Release();
        DetachHandlers();
    }

    private static string MakeToken() => $"EDITOR_FCM_TOKEN_{Guid.NewGuid().ToString("N")[..8]}";

    private static void Refuse(string why, Action<bool>? callback)
    {
        Log.Warning($"{Tag} {why}");
        callback?.Invoke(false);
    }

    private void StartWithoutService()
    {
        Token = MakeToken();
        Log.Info($"{Tag} Editor mode - Token: {Token}");
        EndInitialization(true);
        OnTokenReceived?.Invoke(Token);
    }

    private async Task InitializeDependenciesAsync()
    {
        isInitializing = true;
        try
        {
            await DependencyCheck.Run(messaging.CheckDependencies);
        }
        catch (Exception error)
        {
            ReportError(error is DependencyException ? error.Message : $"Unexpected error during initialization: {error.Message}");
            EndInitialization(false);
            return;
        }
        if (!this.Exists())
        {
            EndInitialization(false);
            return;
        }
        Log.Info($"{Tag} Firebase initialized successfully");
        messaging.TokenReceived += HandleTokenReceived;
        messaging.MessageReceived += HandleMessageReceived;
        EndInitialization(true);
    }

    private void DetachHandlers()
    {
        messaging.TokenReceived -= HandleTokenReceived;
        messaging.MessageReceived -= HandleMessageReceived;
    }

    private void EndInitialization(bool isDone)
    {
        (IsInitialized, isInitializing) = (isDone, false);
        Once.Take(ref pendingInitializeCallback)?.Invoke(isDone);
    }

    private void ReportError(string text)
    {
        Log.Error($"{Tag} {text}");
        OnError?.Invoke(text);
    }

    private async Task GetTokenWithRetry(Action<string?>? callback)
    {
        Exception? lastError = null;
        for (var attempt = 0; attempt < TokenAttempts; attempt++)
        {
            if (attempt > 0)
                await Wait.RealSeconds(SecondsBetweenAttempts);
            (var token, lastError) = await TryGetToken();
            if (string.IsNullOrEmpty(token))
                continue;
            Token = token;
            callback?.Invoke(token);
            return;
        }
        if (lastError != null)
            ReportError($"Token fetch failed after {TokenAttempts} retries: {lastError.Message}");
        callback?.Invoke(null);
    }

    private async Task<(string? Token, Exception? Error)> TryGetToken()
    {
        try
        {
            return (await messaging.GetToken(), null);
        }
        catch (Exception error)
        {
            return (null, error);
        }
    }

    private void HandleTokenReceived(string token) => mainThread.Post(_ =>
    {
        Token = token;
        Log.Info($"{Tag} Token received: {MaskToken(token)}");
        OnTokenReceived?.Invoke(token);
    }, null);

    private void HandleMessageReceived(PushMessage message) => mainThread.Post(_ =>
    {
        var received = new FirebaseMessage(
            message.Id,
            message.Notification?.Title ?? "",
            message.Notification?.Body ?? "",
            string.Join(", ", (message.Data ?? new Dictionary<string, string>()).Select(entry => $"[{entry.Key}, {entry.Value}]")));
        Log.Info($"{Tag} Message received: {received.Title}");
        OnMessageReceived?.Invoke(received);
    }, null);

    private Action<NotificationPermissionStatus> Tell(Action<NotificationPermissionStatus>? callback) => status =>
    {
        callback?.Invoke(status);
        OnPermissionChanged?.Invoke(status);
    };

    private void ChangeDefault(Action<string, Action<bool>?> change, Action<bool>? callback)
    {
        var topic = OperatingSystem.IsIOS() ? _defaultIosTopic : _defaultAndroidTopic;
        if (string.IsNullOrEmpty(topic))
            Refuse("Default topic not set", callback);
        else
            change(topic, callback);
    }

    private async Task Change(string topic, Action<bool>? callback, Func<string, Task> request, (string Verb, string Done, string Where) words)
    {
        if (!IsInitialized)
        {
            Refuse("Not initialized yet", callback);
            return;
        }
        if (!messaging.IsThere)
        {
            Log.Info($"{Tag} Editor: {words.Done} {words.Where} topic '{topic}'");
            callback?.Invoke(true);
            return;
        }
        var isDone = true;
        try
        {
            await request(topic);
        }
        catch (Exception)
        {
            isDone = false;   // the caller gets no exception, but only learns that the call has failed
        }
        Log.Info($"{Tag} {words.Verb} {words.Where} '{topic}': {(isDone ? "Success" : "Failed")}");
        if (!isDone)
            OnError?.Invoke($"{words.Verb} failed: {topic}");
        callback?.Invoke(isDone);
    }
}

/// <param name="MessageId">the id of the message</param>
/// <param name="Title">empty for a message that is not shown to the player</param>
/// <param name="Body">empty for a message that is not shown to the player</param>
/// <param name="Data">data for the program, as "[key, value], [key, value]"</param>
public sealed record FirebaseMessage(string MessageId, string Title, string Body, string Data);
