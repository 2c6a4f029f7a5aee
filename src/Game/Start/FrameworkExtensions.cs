using Game.Cameras;
using Game.Fights.Characters.Heroes;
using Game.Play;
using Game.Services.Ads;
using Game.Services.Device;
using Game.Services.Purchases;
using Game.Sound;
using Game.Stats;

namespace Game.Start;

/// <summary>How every object of the framework reaches what the game's root holds. Nothing is kept: each call reads anew.</summary>
public static class FrameworkExtensions
{
    public static GameFramework? GetGameFramework(this IPoolable obj) => obj.GetFramework() as GameFramework;

    public static ASoundManager? GetSoundManager(this IPoolable obj) => obj.GetGameFramework()?.sounds;

    /// <summary>Only for what lives after the start: before it there is none.</summary>
    public static DataBase GetDataBase(this IPoolable obj) => obj.GetGameFramework()?.dataBase!;

    public static ITracker? GetTracking(this IPoolable obj) => obj.GetGameFramework()?.tracking;

    public static AHaptic? GetHaptic(this IPoolable obj) => obj.GetGameFramework()?.haptic;

    public static APush? GetPush(this IPoolable obj) => obj.GetGameFramework()?.push;

    public static AReview? GetReview(this IPoolable obj) => obj.GetGameFramework()?.review;

    public static InApp? GetInApp(this IPoolable obj) => obj.GetGameFramework()?.inApp;

    public static AdService? GetAdService(this IPoolable obj) => obj.GetGameFramework()?.adService;

    public static ITableStore? GetTableStore(this IPoolable obj) => obj.GetFramework()?.GetTableStore();

    public static IRandom? GetRandom(this IPoolable obj) => obj.GetFramework()?.GetRandom();

    public static UIManager? GetUIManager(this IPoolable obj) => obj.GetFramework()?.GetUIManager();

    public static SceneObjectPoolSet GetSceneObjectFactory(this IPoolable obj) => obj.GetFramework().SceneObjectFactory;

    public static ObjectPoolSet GetClassObjectFactory(this IPoolable obj) => obj.GetFramework().ClassObjectFactory;

    /// <summary>The current mode when it is one of this class.</summary>
    public static T? GetMode<T>(this IPoolable obj)
        where T : ModeActivity => obj.GetFramework()?.GetCurrentMode() as T;

    /// <summary>The current mode when the player has a hero in it.</summary>
    public static PlayMode? GetPlayMode(this IPoolable obj) => obj.GetMode<PlayMode>();

    public static APlayer? GetPlayer(this IPoolable obj) => obj.GetPlayMode()?.Player;

    public static AGameCamera? GetGameCamera(this IPoolable obj) => obj.GetFramework()?.GetCamera() as AGameCamera;

    public static CombatRate? GetCombatRate(this IPoolable obj) => obj.GetGameFramework()?.CombatRate;

    public static void AddTickable(this IPoolable obj, ITickable tickable) => obj.GetFramework()?.GetTimerManager().Add(tickable);

    public static void RemoveTickable(this IPoolable obj, ITickable tickable) => obj.GetFramework()?.GetTimerManager().Remove(tickable);

    /// <summary>
    /// Takes an object from its pool at once, which always works because templates are functions. Null when the path is
    /// empty or "None" or names no such template.
    /// </summary>
    public static T? Take<T>(this IPoolable obj, string? path)
        where T : SceneObject => obj.GetSceneObjectFactory().Allocate<T>(path).GetAwaiter().GetResult();

    /// <summary>Gives the object back to the pools that it comes from.</summary>
    public static void Restore(this IPoolable? obj)
    {
        switch (obj)
        {
            case SceneObject sceneObject:
                sceneObject.GetSceneObjectFactory().Restore(sceneObject);
                break;
            case FrameworkObject frameworkObject:
                frameworkObject.GetClassObjectFactory().Restore(frameworkObject);
                break;
        }
    }
}
