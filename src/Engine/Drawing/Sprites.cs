using Engine.Drawing.Atlases;

namespace Engine.Drawing;

/// <summary>
/// All sprites by name. A name is the path below the sprites folder. <c>_B</c> at its end means the same sprite greyed;
/// <c>@grey</c>, <c>@dark</c> and what <see cref="AddLook"/> adds are other looks of it, and <c>#head</c> is one part of a figure.
/// </summary>
public sealed class Sprites : IDisposable
{
    private readonly Dictionary<string, Sprite?> sprites = [];
    private readonly Dictionary<string, FigurePart[]> figures = [];
    private readonly Dictionary<string, Recoloring> looks = new() { ["grey"] = Recoloring.Grey, ["dark"] = Recoloring.Dark };
    private readonly string folder;
    private readonly RasterStore? store;
    private Dictionary<string, SpriteHeader> headers = [];   // of files that were read ahead

    /// <param name="contentFolder">the folder above that of the sprites</param>
    /// <param name="cacheFolder">where drawn sprites are kept for the next start; null keeps none</param>
    /// <param name="background">reads what all files begin with, so that building a room does not have to open hundreds of them</param>
    internal Sprites(string contentFolder, string? cacheFolder, Background background)
    {
        folder = Path.Combine(contentFolder, "sprites");
        store = cacheFolder == null ? null : RasterStore.Open(cacheFolder);
        if (background.HasThreads)
            ReadAhead(background).Forget();
    }

    /// <summary>From now on <c>@name</c> is a look of every sprite: with the other colours, one by one, in place of the first.</summary>
    public void AddLook(string name, string colors, string others) => looks[name] = Recoloring.Exchange(colors, others);

    /// <summary>Null, with one line in the log, when there is no such sprite.</summary>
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

    /// <summary>One part of a figure, in the look that the figure has: that of hero/pilot@grey is hero/pilot#head@grey.</summary>
    public Sprite? FindPart(Sprite figure, string part)
    {
        var name = figure.Name;
        return Find(name.IndexOf('@') is > 0 and var at ? $"{name[..at]}#{part}{name[at..]}" : $"{name}#{part}");
    }

    /// <summary>As <see cref="Find"/>, but a missing sprite is nothing to report.</summary>
    public bool Has(string name) => sprites.GetValueOrDefault(name) != null || PathOf(SplitName(name).File) != null;

    /// <summary>The parts of a figure from back to front; none when there is no such figure, or when it is one of its parts.</summary>
    public IReadOnlyList<FigurePart> PartsOf(string name)
    {
        var (file, part, _) = SplitName(name);
        if (part != null)
            return [];
        if (figures.TryGetValue(file, out var known))
            return known;
        return figures[file] = PathOf(file) is { } path ? FigurePart.Read(path) : [];
    }

    /// <summary>The names of all files, for tools and tests.</summary>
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
                // Its origin is its joint, so that it turns there.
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
            return null;   // names come from tables and saves: they must not leave the folder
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
                // Whoever wants to see it is told.
            }
        }
        return read;
    });
}
