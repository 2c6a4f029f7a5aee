using Engine.Drawing.Atlases;

namespace Engine.Drawing;

/// <summary>
/// All sprites by name. A name is the path below the sprites folder. <c>_B</c> or <c>@grey</c> at its end means the sprite in grey,
/// <c>@dark</c> its silhouette, other names those of <see cref="AddLook"/>; <c>#head</c> is one part of a figure.
/// </summary>
public sealed class Sprites : IDisposable
{
    private readonly Dictionary<string, Sprite?> sprites = [];
    private readonly Dictionary<string, FigurePart[]> figures = [];
    private readonly Dictionary<string, Recoloring> looks = new() { ["grey"] = Recoloring.Grey, ["dark"] = Recoloring.Dark };
    private readonly string folder;
    private readonly RasterStore? store;
    private Dictionary<string, SpriteHeader> headers = [];   // the headers of the files that were read ahead, by sprite name

    /// <param name="contentFolder">the folder that contains the sprites folder</param>
    /// <param name="cacheFolder">where drawn sprites are kept for the next start; null to keep none</param>
    /// <param name="background">reads the beginning of all files ahead, so that building a room does not have to open hundreds of them</param>
    internal Sprites(string contentFolder, string? cacheFolder, Background background)
    {
        folder = Path.Combine(contentFolder, "sprites");
        store = cacheFolder == null ? null : RasterStore.Open(cacheFolder);
        if (background.HasThreads)
            ReadAhead(background).Forget();
    }

    /// <summary>Adds a look: <c>@name</c> then shows any sprite with each colour of the first list replaced by that of the second in the same place.</summary>
    public void AddLook(string name, string colors, string others) => looks[name] = Recoloring.Exchange(colors, others);

    /// <summary>The sprite with this name. When there is none, returns null and logs it once.</summary>
    public Sprite? Find(string? name)
    {
        if (string.IsNullOrEmpty(name))
            return null;
        if (sprites.TryGetValue(name, out var known))
            return known;
        var sprite = Read(name);
        if (sprite == null)
            Log.Warning($"There is no sprite '{name}'");
        return sprites[name] = sprite;
    }

    /// <summary>A part of a figure in the look of that figure: for <c>hero/pilot@grey</c> it is <c>hero/pilot#head@grey</c>.</summary>
    public Sprite? FindPart(Sprite figure, string part)
    {
        var name = figure.Name;
        return Find(name.IndexOf('@') is > 0 and var at ? $"{name[..at]}#{part}{name[at..]}" : $"{name}#{part}");
    }

    /// <summary>Whether there is a sprite with this name. Unlike <see cref="Find"/> it logs nothing.</summary>
    public bool Has(string name) => sprites.GetValueOrDefault(name) != null || PathOf(SplitName(name).File) != null;

    /// <summary>The parts of a figure from back to front; none when there is no such figure, or the name is that of a part.</summary>
    public IReadOnlyList<FigurePart> PartsOf(string name)
    {
        var (file, part, _) = SplitName(name);
        if (part != null)
            return [];
        if (figures.TryGetValue(file, out var known))
            return known;
        return figures[file] = PathOf(file) is { } path ? FigurePart.Read(path) : [];
    }

    /// <summary>The names of all sprite files, for tools and tests.</summary>
    public IEnumerable<string> Names() => Directory.Exists(folder)
        ? Directory.EnumerateFiles(folder, "*.svg", SearchOption.AllDirectories)
            .Select(path => Path.ChangeExtension(Path.GetRelativePath(folder, path), null).Replace('\\', '/')).Order(StringComparer.Ordinal)
        : [];

    public void Dispose() => store?.Dispose();

    private Sprite? Read(string name)
    {
        var (file, part, look) = SplitName(name);
        if (PathOf(file) is not { } path)
            return null;
        try
        {
            if (!headers.TryGetValue(file, out var header))
                header = SpriteHeader.Read(path);
            if (part != null)
            {
                // The origin of a part is its joint, so that it turns about it.
                var joint = PartsOf(file).FirstOrDefault(known => known.Name == part).Joint;
                header = header with { Left = header.Left - joint.X, Top = header.Top + joint.Y };
            }
            return new Sprite(name, new SpriteSource(path, part, look, store), header);
        }
        catch (Exception exception) when (exception is IOException or FormatException or UnauthorizedAccessException or System.Xml.XmlException)
        {
            Log.Error($"Sprite '{name}'", exception);
            return null;
        }
    }

    private (string File, string? Part, Recoloring? Look) SplitName(string name)
    {
        Recoloring? look = null;
        if (name.IndexOf('@') is > 0 and var at)
        {
            if (!looks.TryGetValue(name[(at + 1)..], out look))
                Log.Warning($"Sprite '{name}' asks for a look that does not exist");
            name = name[..at];
        }
        else if (name.EndsWith("_B", StringComparison.Ordinal) && PathOf(name) == null)
        {
            (name, look) = (name[..^2], Recoloring.Grey);
        }
        return name.IndexOf('#') is > 0 and var hash ? (name[..hash], name[(hash + 1)..], look) : (name, null, look);
    }

    private string? PathOf(string name)
    {
        if (name.Contains("..", StringComparison.Ordinal) || Path.IsPathRooted(name))
            return null;   // names come from tables and saves, and must not lead out of the folder
        var path = Path.Combine(folder, name + ".svg");
        return headers.ContainsKey(name) || File.Exists(path) ? path : null;
    }

    private async Task ReadAhead(Background background) => headers = await background.Run(() =>
    {
        var read = new Dictionary<string, SpriteHeader>();
        foreach (var name in Names())
        {
            try
            {
                read.Add(name, SpriteHeader.Read(Path.Combine(folder, name + ".svg")));
            }
            catch (Exception exception) when (exception is IOException or FormatException or UnauthorizedAccessException)
            {
                // The file is left out here; its fault is logged when the sprite is used.
            }
        }
        return read;
    });
}
