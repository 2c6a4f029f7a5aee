using Zantor.Tables;

namespace Zantor;

/// <summary>
/// The root on which the game stands: pools, timers, views, tables, random numbers and the time, and the queue of the
/// game's modes. There is one, it lives as long as the game, and every framework object reaches it.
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
    private readonly Dictionary<Type, object> services = [];
    private IRandom? random;
    private GameCamera? camera;
    private double syncWallTime;
    private DateTime syncTime = DateTime.MinValue;
    private TimeZoneInfo? computerZone;   // set while the computer's clock counts
    private DateTime computerStart;   // what the computer's clock said when the first frame began

    protected Framework() => modes = new ActivityQueue(failed => OnModeFailed((ModeActivity)failed));

    protected override FrameGroup FrameGroup => FrameGroup.Root;

    /// <summary>Null before the root has come to life; only code that runs so early needs to ask.</summary>
    public static Framework GetInstance() => instance!;

    public IRandom GetRandom() => random!;

    /// <summary>The camera of the loaded scenes; null while there is none.</summary>
    public GameCamera? GetCamera() => camera.Exists() ? camera : camera = Runtime.Current.Scenes.Find<GameCamera>();

    public UIManager GetUIManager() => uiManager;

    public TimerManager GetTimerManager() => timerManager;

    public ITableStore GetTableStore() => tableStore;

    /// <summary>What the game keeps here for everybody, one of each type; null while there is none.</summary>
    public T? GetService<T>()
        where T : class => services.GetValueOrDefault(typeof(T)) as T;

    public T SetService<T>(T service)
        where T : class
    {
        services[typeof(T)] = service;
        return service;
    }

    /// <summary>The time by which the game's days, schedules and refills go.</summary>
    public DateTime GetNow() =>
        computerZone != null ? ServerClock.ToZone(Clock.UtcNow, computerZone)
        : syncTime.AddSeconds(Clock.WallTime - syncWallTime);

    public bool IsTimeSynced() => computerZone != null || syncWallTime > 0;

    /// <summary>The mode that runs; during a change still the one that leaves.</summary>
    public ModeActivity? GetCurrentMode() => modes.GetCurrent() as ModeActivity;

    /// <summary>Loads a scene beside those that are there; null when there is none of that key.</summary>
    public Task<Scene?> LoadScene(string key) => SceneLoader.GetInstance().LoadScene(key);

    public Task UnloadScene(string key) => SceneLoader.GetInstance().UnloadScene(key);

    public Task UnloadScene(Scene? scene) => SceneLoader.GetInstance().UnloadScene(scene);

    /// <summary>Lets the current mode leave and one of this class enter after it.</summary>
    protected void ChangeMode<TMode>()
        where TMode : ModeActivity, new() => modes.Replace(ClassObjectFactory.Allocate<TMode>());

    /// <summary>The game starts here, when all objects of the first scene have come to life.</summary>
    protected abstract override void OnStart();

    /// <summary>Once a frame, before the timers.</summary>
    protected virtual void OnUpdate() { }

    /// <summary>Done when it is known what time it is; null where the computer's clock counts.</summary>
    protected virtual Task<DateTime?> AskForTime() => ServerClock.GetSyncLocalTimeAsync();

    /// <summary>A mode could not enter or leave and is gone, which the log has told. Here the game can lead the player elsewhere.</summary>
    protected virtual void OnModeFailed(ModeActivity mode) => uiManager.HideLoading();

    protected override void Init()
    {
        instance = this;
        SyncTime().Forget();
        random = new GlobalRandom();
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
        SceneObjectFactory.Clear();   // the last that pooled objects do may still need the framework
        if (instance == this)
            instance = null;
    }

    private static Clock Clock => Runtime.Current.Clock;

    private async Task SyncTime()
    {
        var start = FindComputerStart();
        // Where there is a server nobody knows the time until it has answered, whatever the computer says.
        if (await AskForTime() is { } time)
            (syncTime, syncWallTime, computerZone, computerStart) = (time, Clock.WallTime, null, start);   // the answer may have slept as well
        else
            computerZone = ServerClock.GetStoredTimeZone();   // the game has its days all the same, those included that the computer slept through
    }

    // No frame counts the hours in which the computer sleeps. Its clock shows that they have passed, and the server what time it is then.
    private void AskAgainAfterSleep()
    {
        if (syncWallTime <= 0 || (FindComputerStart() - computerStart).Duration() < TimeSpan.FromMinutes(1))
            return;
        computerStart = FindComputerStart();
        SyncTime().Forget();
    }

    private static DateTime FindComputerStart() => Clock.UtcNow.AddSeconds(-Clock.WallTime);
}
