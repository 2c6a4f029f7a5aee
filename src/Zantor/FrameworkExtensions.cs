using Zantor.Tables;

namespace Zantor;

/// <summary>
/// Lets every object of the framework reach what the root object holds. The layers above have classes of the same name for what they add to it.
/// </summary>
public static class FrameworkExtensions
{
    public static ITableStore GetTableStore(this IPoolable obj) => obj.GetFramework().GetTableStore();

    public static IRandom GetRandom(this IPoolable obj) => obj.GetFramework().GetRandom();

    public static UIManager GetUIManager(this IPoolable obj) => obj.GetFramework().GetUIManager();

    /// <summary>An object that the game keeps for all others, one of each type; null while there is none, and when a room is shown without a game.</summary>
    public static T? GetService<T>(this IPoolable obj)
        where T : class => obj.GetFramework()?.GetService<T>();

    public static GameCamera? GetCamera(this IPoolable obj) => obj.GetFramework()?.GetCamera();

    public static SceneObjectPoolSet GetSceneObjectFactory(this IPoolable obj) => obj.GetFramework().SceneObjectFactory;

    public static ObjectPoolSet GetClassObjectFactory(this IPoolable obj) => obj.GetFramework().ClassObjectFactory;

    /// <summary>The current mode if it is of this class, else null.</summary>
    public static T? GetMode<T>(this IPoolable obj)
        where T : class => obj.GetFramework()?.GetCurrentMode() as T;

    public static void AddTickable(this IPoolable obj, ITickable tickable) => obj.GetFramework()?.GetTimerManager().Add(tickable);

    public static void RemoveTickable(this IPoolable obj, ITickable tickable) => obj.GetFramework()?.GetTimerManager().Remove(tickable);

    /// <summary>Takes an object from its pool. Null when the path is empty or "None", and, with an error in the log, when there is no such template.</summary>
    public static T? Take<T>(this IPoolable obj, string? path)
        where T : SceneObject => obj.GetSceneObjectFactory().Allocate<T>(path).GetAwaiter().GetResult();

    /// <summary>Returns the object to its pool.</summary>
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
