using Zantor.Tables;

namespace Zantor;

/// <summary>
/// How every object of the framework reaches what its root holds. Nothing is kept: each call reads anew. The layers above have
/// classes of the same name for what they put there.
/// </summary>
public static class FrameworkExtensions
{
    public static ITableStore GetTableStore(this IPoolable obj) => obj.GetFramework().GetTableStore();

    /// <summary>The game's dice. Code outside of objects asks the framework itself.</summary>
    public static IRandom GetRandom(this IPoolable obj) => obj.GetFramework().GetRandom();

    public static UIManager GetUIManager(this IPoolable obj) => obj.GetFramework().GetUIManager();

    /// <summary>What the game keeps for everybody, one of each type. Null while there is none, and where a room is only looked at, without a game.</summary>
    public static T? GetService<T>(this IPoolable obj)
        where T : class => obj.GetFramework()?.GetService<T>();

    public static GameCamera? GetCamera(this IPoolable obj) => obj.GetFramework()?.GetCamera();

    public static SceneObjectPoolSet GetSceneObjectFactory(this IPoolable obj) => obj.GetFramework().SceneObjectFactory;

    public static ObjectPoolSet GetClassObjectFactory(this IPoolable obj) => obj.GetFramework().ClassObjectFactory;

    /// <summary>The current mode when it is one of this class.</summary>
    public static T? GetMode<T>(this IPoolable obj)
        where T : class => obj.GetFramework()?.GetCurrentMode() as T;

    public static void AddTickable(this IPoolable obj, ITickable tickable) => obj.GetFramework()?.GetTimerManager().Add(tickable);

    public static void RemoveTickable(this IPoolable obj, ITickable tickable) => obj.GetFramework()?.GetTimerManager().Remove(tickable);

    /// <summary>
    /// Takes an object from its pool at once, which always works because templates are functions. Null when the path is
    /// empty or "None"; also, with an error in the log, when there is no such template.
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
