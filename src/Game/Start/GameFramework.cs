using Game.Platform.Accounts;
using Game.Play;
using Game.Play.Practice;
using Game.Play.Stats;
using Game.Services.Ads;
using Game.Services.Device;
using Game.Services.Purchases;
using Game.Services.Remote;
using Game.Sound;

namespace Game.Start;

/// <summary>The root of this game: the framework with what outlives every mode and scene.</summary>
public class GameFramework : Framework
{
    public ASoundManager? sounds;   // set by the scene

    public CombatRate CombatRate { get; } = new();

    // Made at the start, in this order.
    public ITracker? tracking;
    public AHaptic? haptic;
    public DataBase? dataBase;
    public APush? push;
    public AReview? review;
    public InApp? inApp;
    public RemoteConfigGameAnalytics? remoteConfigGameAnalytics;
    public RemoteConfigFirebase? remoteConfigFirebase;
    public UserState? userState;
    public AdService? adService;

    /// <summary>Names the player as long as no account does.</summary>
    public static string GetUniqueUserId() => Runtime.Current.Settings.GetText("UniqueUserId", Runtime.Current.DeviceId);

    /// <summary>The account that is signed in.</summary>
    public static string GetUserId() => AuthService.UserId;

    public static bool IsSignedIn() => AuthService.IsSignedIn;

    public void EnterPractice() => ChangeMode<PracticeMode>();

    protected override void OnStart() { }

    /// <summary>Begins or goes on with the run that the save holds.</summary>
    public void EnterDungeon() => ChangeMode<DungeonMode>();

    /// <summary>Makes all services. One that fails is missing from then on, and the game goes on without it.</summary>
    protected void StartServices()
    {
        var hub = new ATracking();
        Try(() => Entity.Add(hub));
        tracking = hub;
        foreach (var tracker in new Tracker[] { new AFirebase(), new AFacebook(), new AAppsFlyer(), new AGameAnalytics(), new ATavrin() })
        {
            Try(() =>
            {
                Entity.Add(tracker);
                hub.Register(tracker);
            });
        }
        Try(() => hub.LogEvent(new EventParam(IsUnique: true, "FirstOpen")));
        Try(() => haptic = Entity.Add(new AHaptic()));
        dataBase = new Entity("DataBase", Entity).Add(new DataBase());
        Try(() => push = Entity.Add(new APush()));
        Try(() => review = Entity.Add(new AReview()));
        Try(() => inApp = Entity.Add(new InApp()));
        Try(() => remoteConfigGameAnalytics = Entity.Add(new RemoteConfigGameAnalytics()));
        Try(() => remoteConfigFirebase = Entity.Add(new RemoteConfigFirebase()));
        Try(() => userState = Entity.Add(new UserState()));
        Try(() => adService = new AdService(Entity.Add(new AdEmpty())));
    }

    private static void Try(Action start)
    {
        try
        {
            start();
        }
        catch (Exception exception)
        {
            Log.Error("A service could not start", exception);
        }
    }
}
