namespace Zantor;

/// <summary>Loads and unloads scenes by key, and remembers which are loaded. The first instance is used for the whole game.</summary>
public sealed class SceneLoader : Component
{
    private static SceneLoader? instance;

    private readonly List<SceneData> records = [];

    private readonly record struct SceneData(string Key, Scene Handle);

    public static SceneLoader GetInstance() =>
        instance.Exists() ? instance : throw new InvalidOperationException("There is no scene loader yet");

    /// <summary>
    /// Loads a scene in addition to the loaded ones; null when there is none with that key. When the task completes, all its objects are initialised.
    /// </summary>
    public async Task<Scene?> LoadScene(string key)
    {
        if (!Runtime.Current.Assets.HasScene(key))
            return null;
        var scene = await Runtime.Current.Scenes.Load(key);
        records.Add(new SceneData(key, scene));
        return scene;
    }

    /// <summary>Unloads the latest scene with that key; does nothing when there is none.</summary>
    public Task UnloadScene(string key) => Unload(records.FindLastIndex(record => record.Key == key && record.Handle.IsLoaded));

    public Task UnloadScene(Scene? scene) => Unload(records.FindIndex(record => record.Handle == scene && record.Handle.IsLoaded));

    public async Task UnloadSceneAll()
    {
        while (records.Count > 0)
            await Unload(0);
    }

    protected override void OnCreated()
    {
        if (instance.Exists())
            Entity.Destroy();
        else
            instance = this;
    }

    private Task Unload(int record)
    {
        if (record >= 0)
        {
            var scene = records[record].Handle;
            records.RemoveAt(record);
            Runtime.Current.Scenes.Unload(scene);
        }
        return Task.CompletedTask;
    }
}
