namespace Engine.UI.Layouts;

/// <summary>The layout files, each parsed once. When one has changed all are read again, because they contain each other as widgets.</summary>
internal sealed class LayoutFiles(string folder)
{
    private static readonly string[] changes = ["sprite", "size", "show", "hide"];   // keys with which a line changes its own copy of a widget

    private readonly Dictionary<string, LayoutLine?> files = [];
    private readonly Dictionary<string, DateTime> readAt = [];
    private long nextCheck;

    /// <summary>The time between two checks for changed files. A scene builds many views at once, and should not check the files for each of them.</summary>
    public int CheckMilliseconds { get; set; } = 1000;

    public IEnumerable<string> Names => !Directory.Exists(folder) ? []
        : Directory.EnumerateFiles(folder, "*.txt").Select(path => Path.GetFileNameWithoutExtension(path)).Order(StringComparer.Ordinal);

    /// <summary>The first line of a file, which contains all others; null when the file is missing or cannot be read.</summary>
    public LayoutLine? Find(string name)
    {
        if (files.TryGetValue(name, out var known))
            return known;
        return File.Exists(PathOf(name)) ? Take(Read(name)) : null;
    }

    /// <summary>Reads all files in the background, so that no frame has to.</summary>
    public async Task ReadAhead(Background background)
    {
        var names = Names.ToArray();
        foreach (var file in await background.Run(() => names.Select(Read).ToList()))
        {
            if (!files.ContainsKey(file.Name))
                Take(file);
        }
    }

    /// <summary>Forgets all files when one of them has changed since it was read.</summary>
    public void CheckForChanges()
    {
        if (Environment.TickCount64 < nextCheck)
            return;
        foreach (var (name, time) in readAt)
        {
            if (File.GetLastWriteTimeUtc(PathOf(name)) == time)
                continue;
            files.Clear();
            readAt.Clear();
            return;
        }
        nextCheck = Environment.TickCount64 + CheckMilliseconds;
    }

    private string PathOf(string name) => Path.Combine(folder, name + ".txt");

    private (string Name, DateTime Time, LayoutLine? Line) Read(string name) =>
        (name, File.GetLastWriteTimeUtc(PathOf(name)), LayoutParser.Parse(name, File.ReadAllText(PathOf(name)), Log.Error));

    private LayoutLine? Take((string Name, DateTime Time, LayoutLine? Line) file)
    {
        readAt[file.Name] = file.Time;
        return files[file.Name] = file.Line;
    }

    /// <summary>The widget of a <c>use</c> or <c>cell</c> line, with the changes that this line makes.</summary>
    public LayoutLine WidgetOf(LayoutLine line) => line.Widget ??= Assemble(line);

    private LayoutLine Assemble(LayoutLine line)
    {
        if (line.Has("own") || Find(line.Key("look") ?? line.Sprite) is not { } file)
            return line;
        if (line is { Words: null, Children.Count: 0 } && !Array.Exists(changes, line.Has))
            return file;
        var widget = file.Clone();
        if (line.Key("sprite") is { } sprite && widget.Walk().FirstOrDefault(part => part.Kind is "nine" or "sprite") is { } first)
            first.Sprite = sprite;
        if ((line.Words != null || line.Has("size")) && widget.Walk().FirstOrDefault(IsLabel) is { Words: var words })
        {
            foreach (var label in widget.Walk().Where(part => IsLabel(part) && part.Words == words).ToList())
                ChangeLabel(label, line);
        }
        foreach (var part in widget.Walk())
        {
            if (Lists(line.Key("show"), part.Names))
                part.SetKey("state", null);
            if (Lists(line.Key("hide"), part.Names))
                part.SetKey("state", "hidden");
        }
        foreach (var child in line.Children)
            Replace(widget, child);
        return widget;
    }

    // Whether this part of a widget shows the words that a line gives to the widget: a text without a name, or an inner widget that passes them on.
    private static bool IsLabel(LayoutLine part) => part.Names.Length == 0 && (part.Kind == "text" || part is { IsWidget: true, Words: not null });

    private static void ChangeLabel(LayoutLine label, LayoutLine line)
    {
        if (line.Words != null)
        {
            label.Words = line.Words;
            label.SetKey("key", line.Key("key"));
        }
        if (line.Key("size") is { } size)
            label.SetKey("size", size);
        if (line.Key("colour") is { } colour)
            label.SetKey("colour", colour);
    }

    private static bool Lists(string? wanted, string[] names) =>
        wanted != null && names.Length > 0 && wanted.Split(',').Any(names.Contains);

    /// <summary>Replaces the widget's element that has one of the same names by this line; without such an element the line is added on top.</summary>
    private static void Replace(LayoutLine widget, LayoutLine child)
    {
        var names = (child.IsWidget ? [child] : child.Own().Prepend(child)).SelectMany(part => part.Names).ToHashSet();
        var old = widget.Own().Where(part => part.Names.Any(names.Contains)).ToList();
        if (old.Count == 0)
        {
            widget.Children.Add(child);
            return;
        }
        foreach (var part in old)
        {
            if (ParentOf(widget, part) is not { } parent)
                continue;   // the element around it has just been replaced or removed
            if (part == old[0])
                parent.Children[parent.Children.IndexOf(part)] = child;
            else
                parent.Children.Remove(part);
        }
    }

    private static LayoutLine? ParentOf(LayoutLine widget, LayoutLine part) =>
        widget.Walk().FirstOrDefault(line => line.Children.Contains(part));
}
