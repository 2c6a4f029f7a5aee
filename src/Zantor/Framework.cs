using Zantor.Tables;

namespace Zantor;

/// <summary>
/// The root object of the game, with its pools, timers, views, tables, random numbers and time, and the queue of its modes. There is only
/// one, which lives as long as the game and can be reached from every framework object.
/// </summary>
public abstract class Framework : SceneObject
{
    private static Framework? instance;

    public readonly ObjectPoolSet ClassObjectFactory = new();
    public readonly SceneObjectPoolSet SceneObjectFactory = new();

    private readonly ActivityQueue modes;
    private readonly UIManager uiManager = new();
    private readonly TimerManager timerManager = new();
    private readonly TableStore tableStore = new();
    private readonly IRandom random = new GlobalRandom();
    private readonly Dictionary<Type, object> services = [];
    private GameCamera? camera;
    private double syncWallTime;
    private DateTime syncTime = DateTime.MinValue;
    private TimeZoneInfo? computerZone;   // the time zone while the game follows the computer's clock; null while it follows a server's
    private DateTime computerStart;   // when the game started, by the computer's clock; seems to move when the computer has slept

    protected Framework() => modes = new ActivityQueue(failed => OnModeFailed((ModeActivity)failed));

    protected override FrameGroup FrameGroup => FrameGroup.Root;

    /// <summary>The root object. It is null before it is created, which only very early code has to check.</summary>
    public static Framework GetInstance() => instance!;

    public IRandom GetRandom() => random;

    /// <summary>The camera in the loaded scenes; null while there is none.</summary>
    public GameCamera? GetCamera() => camera.Exists() ? camera : camera = Runtime.Current.Scenes.Find<GameCamera>();

    public UIManager GetUIManager() => uiManager;

    public TimerManager GetTimerManager() => timerManager;

    public ITableStore GetTableStore() => tableStore;

    /// <summary>An object that the game keeps here for all others, one of each type; null while there is none.</summary>
    public T? GetService<T>()
        where T : class => services.GetValueOrDefault(typeof(T)) as T;

    public T SetService<T>(T service)
        where T : class
    {
        services[typeof(T)] = service;
        return service;
    }

    /// <summary>The time that counts for the game's days, timers and refills.</summary>
    public DateTime GetNow() =>
        computerZone != null ? ServerClock.ToZone(Clock.UtcNow, computerZone)
        : syncTime.AddSeconds(Clock.WallTime - syncWallTime);

    public bool IsTimeSynced() => computerZone != null || syncWallTime > 0;

    /// <summary>The mode that runs; during a change the one that is leaving.</summary>
    public ModeActivity? GetCurrentMode() => modes.GetCurrent() as ModeActivity;

    /// <summary>Loads a scene in addition to the loaded ones; null when there is none with that key.</summary>
    public Task<Scene?> LoadScene(string key) => SceneLoader.GetInstance().LoadScene(key);

    public Task UnloadScene(string key) => SceneLoader.GetInstance().UnloadScene(key);

    public Task UnloadScene(Scene? scene) => SceneLoader.GetInstance().UnloadScene(scene);

    protected void ChangeMode<TMode>()
        where TMode : ModeActivity, new() => modes.Replace(new TMode());

    /// <summary>Starts the game. Called when all objects of the first scene are active.</summary>
    protected abstract override void OnStart();

    /// <summary>Called once a frame, before the timers.</summary>
    protected virtual void OnUpdate() { }

    /// <summary>Asks a server for the time, and waits for the answer. Returns null when the computer's clock is used instead.</summary>
    protected virtual Task<DateTime?> AskForTime() => ServerClock.GetSyncLocalTimeAsync();

    /// <summary>
    /// Called when a mode could not enter or leave and was dropped. The failure is already logged; the game can lead the player elsewhere here.
    /// </summary>
    protected virtual void OnModeFailed(ModeActivity mode) => uiManager.HideLoading();

    protected override void Init()
    {
        instance = this;
        SyncTime().Forget();
    }

    protected override void OnFrame(float frameTime)
    {
        OnUpdate();
        timerManager.Tick(frameTime);
        AskAgainAfterSleep();
    }

    protected override void Release()
    {
        base.Release();
        SceneObjectFactory.Clear();   // while the framework still exists, because pooled objects may need it when they are destroyed
        if (instance == this)
            instance = null;
    }

    private static Clock Clock => Runtime.Current.Clock;

    private async Task SyncTime()
    {
        var start = FindComputerStart();
        // Until the server has answered, the time counts as unknown. The computer's clock is only used when there is no server.
        if (await AskForTime() is { } time)
            // Stores the start that was found before the request. If the computer has slept since then, the difference shows it, and the server is asked
            // again.
            (syncTime, syncWallTime, computerZone, computerStart) = (time, Clock.WallTime, null, start);
        else
            computerZone = ServerClock.GetStoredTimeZone();   // from now on the game follows the computer's clock, which also counts the time of sleep
    }

    // Asks the server for the time again after the computer has slept, because the game's clock does not count those hours. The computer's clock shows that
    // they have passed.
    private void AskAgainAfterSleep()
    {
        if (syncWallTime <= 0 || (FindComputerStart() - computerStart).Duration() < TimeSpan.FromMinutes(1))
            return;
        computerStart = FindComputerStart();
        SyncTime().Forget();
    }

    private static DateTime FindComputerStart() => Clock.UtcNow.AddSeconds(-Clock.WallTime);
}
