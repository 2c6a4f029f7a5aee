namespace Engine;

/// <summary>
/// What the game loads by key: templates, scenes and settings are functions and values that the game registers at its
/// start; texts are files below the content folder. Keys are exact.
/// </summary>
public sealed class Assets
{
    private readonly Dictionary<string, Func<Entity>> templates = [];
    private readonly List<(string Prefix, Func<string, Entity?> Build)> kits = [];
    private readonly Dictionary<string, Func<Scene, Task>> scenes = [];
    private readonly Dictionary<string, object> values = [];

    internal Assets(string contentFolder) => ContentFolder = contentFolder;

    public string ContentFolder { get; }

    public IEnumerable<string> TemplateKeys => templates.Keys;

    public IEnumerable<string> KitPrefixes => kits.Select(kit => kit.Prefix);

    public IEnumerable<string> SceneKeys => scenes.Keys;

    public void AddTemplate(string key, Func<Entity> build) => templates.Add(key, build);

    /// <summary>
    /// Adds a function that builds all templates with this prefix, except those that have a function of their own. It gets the rest of the
    /// key, and returns null when it does not know it.
    /// </summary>
    public void AddKit(string prefix, Func<string, Entity?> build) => kits.Add((prefix, build));

    public void AddScene(string key, Action<Scene> build) => AddScene(key, scene =>
    {
        build(scene);
        return Task.CompletedTask;
    });

    /// <summary>Adds a scene whose building takes several frames. Nothing in it is active before the task is done.</summary>
    public void AddScene(string key, Func<Scene, Task> build) => scenes.Add(key, build);

    public void AddValue(string key, object value) => values[key] = value;

    public T? FindValue<T>(string key)
        where T : class => values.GetValueOrDefault(key) as T;

    public bool HasScene(string key) => scenes.ContainsKey(key);

    /// <summary>Builds a template. The result has no parent or scene yet, and none of its hooks, such as OnCreated, has run.</summary>
    public Entity Build(string key) =>
        TryBuild(key) ?? throw new KeyNotFoundException($"There is no template '{key}'");

    public Entity? TryBuild(string key)
    {
        Entity? entity;
        if (templates.TryGetValue(key, out var build))
            entity = build();
        else if (FindKit(key) is { } kit)
            entity = kit.Build(key[kit.Prefix.Length..]);
        else
            return null;
        if (entity != null)
            entity.Maker = () => Build(key);
        return entity;
    }

    /// <summary>The path of a text file in the content folder and the time it was written; null when there is none.</summary>
    public (string File, DateTime Written)? FindText(string key)
    {
        var file = new FileInfo(PathOf(key + ".txt"));
        return file.Exists ? (file.FullName, file.LastWriteTimeUtc) : null;
    }

    /// <summary>
    /// The full path of a content file. Files that the build makes from the content lie in the same folder beside the program, but apart
    /// from it in the repository. Throws when the name leads out of the folder.
    /// </summary>
    public string PathOf(string name)
    {
        var written = PathIn(ContentFolder, name);
        if (File.Exists(written))
            return written;
        var built = PathIn(Path.Combine(ContentFolder, "..", "artifacts", "content"), name);
        return File.Exists(built) ? built : written;
    }

    private static string PathIn(string folder, string name)
    {
        var root = Path.GetFullPath(folder);
        var path = Path.GetFullPath(Path.Combine(root, name));
        return path.StartsWith(Path.EndsInDirectorySeparator(root) ? root : root + Path.DirectorySeparatorChar, StringComparison.Ordinal)
            ? path
            : throw new ArgumentException($"'{name}' lies outside the content folder");
    }

    internal Func<Scene, Task>? FindScene(string key) => scenes.GetValueOrDefault(key);

    private (string Prefix, Func<string, Entity?> Build)? FindKit(string key)
    {
        foreach (var kit in kits)
        {
            if (key.StartsWith(kit.Prefix, StringComparison.Ordinal))
                return kit;
        }
        return null;
    }
}
