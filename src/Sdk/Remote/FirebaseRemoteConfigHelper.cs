using Engine;

namespace Sdk.Remote;

/// <summary>Starts the remote settings, reads their values, and reports when they change.</summary>
public sealed class FirebaseRemoteConfigHelper(IRemoteConfigService service)
{
    private const string Tag = "[FirebaseRemoteConfigHelper]";

    private bool initializing;

    private event Action<ConfigUpdateInfo>? OnConfigUpdated;

    private event Action<RemoteError>? OnConfigError;

    /// <summary>The instance of this process. The start of the game sets it, with the service that has the values.</summary>
    public static FirebaseRemoteConfigHelper Instance
    {
        get => field ?? throw new InvalidOperationException("No remote settings have been chosen");
        set;
    }

    public Action? OnInitialized { get; set; }

    public Action<string>? OnInitializeFailed { get; set; }

    public Action? OnFetchCompleted { get; set; }

    public Action<string>? OnFetchFailed { get; set; }

    public bool IsInitialized { get; private set; }

    public void AddConfigUpdatedListener(Action<ConfigUpdateInfo> listener) => OnConfigUpdated += listener;

    public void RemoveConfigUpdatedListener(Action<ConfigUpdateInfo> listener) => OnConfigUpdated -= listener;

    public void AddConfigErrorListener(Action<RemoteError> listener) => OnConfigError += listener;

    public void RemoveConfigErrorListener(Action<RemoteError> listener) => OnConfigError -= listener;

    /// <param name="defaults">the values until others are fetched</param>
    public async Task InitializeAsync(IReadOnlyDictionary<string, object>? defaults = null)
    {
        if (IsInitialized)
        {
            Log.Info($"{Tag} Already initialized.");
            return;
        }
        if (initializing)
        {
            Log.Warning($"{Tag} Initialization in progress.");
            return;
        }
        initializing = true;
        try
        {
            await DependencyCheck.Run(service.CheckDependencies);
            if (defaults is { Count: > 0 })
                await service.SetDefaults(defaults);
            service.Updated += HandleConfigUpdate;
            IsInitialized = true;
        }
        catch (Exception exception)
        {
            Fail($"Exception during initialization: {exception.Message}", OnInitializeFailed);
            throw;
        }
        finally
        {
            initializing = false;
        }
        Log.Info($"{Tag} Initialized successfully.");
        OnInitialized?.Invoke();
    }

    public void Initialize(IReadOnlyDictionary<string, object>? defaults, Action? onSuccess, Action<string>? onFailed) =>
        Run(InitializeAsync(defaults), onSuccess, onFailed, "Initialization canceled").Forget();

    /// <summary>Fetches the newest values and uses them; true when there were any.</summary>
    public async Task<bool> FetchAndActivateAsync()
    {
        EnsureInitialized();
        var activated = await Guard(async () =>
        {
            await service.Fetch(TimeSpan.FromHours(1));
            return await service.Activate();
        });
        Log.Info($"{Tag} Fetch completed. Activated: {activated}");
        OnFetchCompleted?.Invoke();
        return activated;
    }

    public void FetchAndActivate(Action? onSuccess, Action<string>? onFailed) =>
        Run(FetchAndActivateAsync(), onSuccess, onFailed, null).Forget();

    /// <summary>Fetches the newest values. They are used once they are activated.</summary>
    public async Task FetchAsync(TimeSpan? cacheExpiration = null)
    {
        EnsureInitialized();
        await Guard(async () =>
        {
            await service.Fetch(cacheExpiration ?? TimeSpan.Zero);
            return true;
        });
        Log.Info($"{Tag} Fetch completed.");
        OnFetchCompleted?.Invoke();
    }

    public void Fetch(Action? onSuccess, Action<string>? onFailed) => Run(FetchAsync(), onSuccess, onFailed, null).Forget();

    /// <summary>Uses the fetched values; true when that has changed anything.</summary>
    public async Task<bool> ActivateAsync()
    {
        EnsureInitialized();
        try
        {
            var changed = await service.Activate();
            Log.Info($"{Tag} Activate completed. Changed: {changed}");
            return changed;
        }
        catch (Exception exception)
        {
            Log.Error($"{Tag} Activate failed: {exception.Message}");
            throw;
        }
    }

    public void Activate(Action<bool>? onComplete)
    {
        var changed = false;
        Run(Activate(), () => onComplete?.Invoke(changed), _ => onComplete?.Invoke(false), null).Forget();

        async Task Activate() => changed = await ActivateAsync();
    }

    /// <summary>When on, values that change on the server are fetched and used at once.</summary>
    public void SetAutoActivate(bool enabled)
    {
        OnConfigUpdated -= AutoFetchHandler;
        if (enabled)
            OnConfigUpdated += AutoFetchHandler;
    }

    public string GetString(string key, string defaultValue) => Read(key, defaultValue, value => value.Text);

    public bool GetBool(string key, bool defaultValue) => Read(key, defaultValue, value => value.AsBool());

    public long GetLong(string key, long defaultValue) => Read(key, defaultValue, value => value.AsLong());

    public RemoteInfo? GetInfo() => WarnIfNotInitialized() ? null : service.Info;

    public IReadOnlyDictionary<string, RemoteValue> GetAllValues() =>
        WarnIfNotInitialized() ? new Dictionary<string, RemoteValue>() : service.GetAllValues();

    public ValueSource GetValueSource(string key) => IsInitialized ? service.GetValue(key).Source : ValueSource.Static;

    private static async Task Run(Task task, Action? onSuccess, Action<string>? onFailed, string? whenCanceled)
    {
        try
        {
            await task;
        }
        catch (OperationCanceledException) when (whenCanceled == null)
        {
            // If the caller has no message for a cancelled call, it counts as successful.
        }
        catch (Exception exception)
        {
            onFailed?.Invoke(exception is OperationCanceledException ? whenCanceled! : exception.GetBaseException().Message);
            return;
        }
        onSuccess?.Invoke();
    }

    private static void Fail(string text, Action<string>? hook)
    {
        Log.Error($"{Tag} {text}");
        hook?.Invoke(text);
    }

    private async Task<bool> Guard(Func<Task<bool>> fetch)
    {
        try
        {
            return await fetch();
        }
        catch (Exception exception)
        {
            Fail($"Fetch failed: {exception.Message}", OnFetchFailed);
            throw;
        }
    }

    private void HandleConfigUpdate(RemoteUpdate update)
    {
        if (update.Error == RemoteError.None)
        {
            OnConfigUpdated?.Invoke(new ConfigUpdateInfo(update.Keys));
            return;
        }
        Log.Error($"{Tag} Config update error: {update.Error}");
        OnConfigError?.Invoke(update.Error);
    }

    private void AutoFetchHandler(ConfigUpdateInfo update) => AutoActivate().Forget();

    private async Task AutoActivate()
    {
        try
        {
            await ActivateAsync();
            Log.Info($"{Tag} Auto-activated after config update.");
        }
        catch (Exception exception)
        {
            Log.Error($"{Tag} Auto-activate failed: {exception.Message}");
        }
    }

    private void EnsureInitialized()
    {
        if (!IsInitialized)
            throw new InvalidOperationException("RemoteConfig is not initialized. Call Initialize() or InitializeAsync() first.");
    }

    private bool WarnIfNotInitialized()
    {
        if (!IsInitialized)
            Log.Warning($"{Tag} Not initialized.");
        return !IsInitialized;
    }

    private T Read<T>(string key, T defaultValue, Func<RemoteValue, T> convert)
    {
        if (!IsInitialized)
        {
            Log.Warning($"{Tag} Not initialized. Returning default for key: {key}");
            return defaultValue;
        }
        var value = service.GetValue(key);
        return value.Source == ValueSource.Static ? defaultValue : convert(value);
    }
}

public readonly record struct ConfigUpdateInfo(IReadOnlyList<string> UpdatedKeys);
