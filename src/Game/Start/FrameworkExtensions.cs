using Game.Sound;

namespace Game.Start;

/// <summary>How every object of the framework reaches what the game's root holds. Nothing is kept: each call reads anew.</summary>
public static class FrameworkExtensions
{
    public static GameFramework? GetGameFramework(this IPoolable obj) => obj.GetFramework() as GameFramework;

    public static ASoundManager? GetSoundManager(this IPoolable obj) => obj.GetGameFramework()?.sounds;

    public static IRandom? GetRandom(this IPoolable obj) => obj.GetFramework()?.GetRandom();

    public static UIManager? GetUIManager(this IPoolable obj) => obj.GetFramework()?.GetUIManager();

    public static SceneObjectPoolSet GetSceneObjectFactory(this IPoolable obj) => obj.GetFramework().SceneObjectFactory;

    public static ObjectPoolSet GetClassObjectFactory(this IPoolable obj) => obj.GetFramework().ClassObjectFactory;

    /// <summary>The current mode when it is one of this class.</summary>
    public static T? GetMode<T>(this IPoolable obj)
        where T : ModeActivity => obj.GetFramework()?.GetCurrentMode() as T;

    public static void AddTickable(this IPoolable obj, ITickable tickable) => obj.GetFramework()?.GetTimerManager().Add(tickable);

    public static void RemoveTickable(this IPoolable obj, ITickable tickable) => obj.GetFramework()?.GetTimerManager().Remove(tickable);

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
