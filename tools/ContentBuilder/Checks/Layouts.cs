using Engine.UI.Layouts;

namespace ContentBuilder.Checks;

/// <summary>Checks that every view can be built, that its class gets all that it needs, and that every key, sprite and label in its lines exists.</summary>
internal sealed class Layouts(PlayedGame game, ContentKeys keys, CodeWords code, Faults faults)
{
    private static readonly string[] spriteKeys = ["frame", "knob", "weapon", "sprite"];
    private static readonly string[] partKeys = ["parts", "show", "hide"];
    private static readonly string[] decoration = ["art", "items"]; // named only so that a view can replace them

    public void Check(string folder)
    {
        var layouts = game.Runtime.Layouts;
        var views = new List<(string File, LayoutLine First)>();
        foreach (var name in layouts.Names)
        {
            var file = PathOf(name);
            game.Try(file, () =>
            {
                if (layouts.Files.Find(name) is not { } first)
                    return;
                views.Add((file, first));
                foreach (var line in first.Walk())
                    Check(line, new Place(file, line.Number));
            });
        }
        layouts.NameLeftOut += (line, name, view) =>
        {
            // A name without a field is allowed if the code contains it, because animators find parts by their names.
            if (!decoration.Contains(name) && !code.Contains(name))
                faults.Add(new Place(PathOf(line.File), line.Number), $"{view.Name} has no field '{name}'");
        };
        foreach (var (file, first) in views.OrderBy(view => view.First.Kind == "view")) // after the widgets that they contain
            game.Try(file, () => layouts.Build(first.File));

        string PathOf(string name) => Path.Combine(folder, name + ".txt");
    }

    private void Check(LayoutLine line, Place place)
    {
        foreach (var fault in LayoutKeys.FindFaults(line))
            faults.Add(place, fault);
        if (line.IsWidget && line.Children.Count == 0 && !code.Contains(line.Sprite) && game.Runtime.Layouts.Files.Find(line.Key("look") ?? line.Sprite) == null)
            faults.Add(place, $"there is no widget '{line.Sprite}'");
        foreach (var part in FindMissingParts(line))
            faults.Add(place, $"{line.Sprite} has no part '{part}'");
        var named = spriteKeys.Select(line.Key).Append(line.Kind is "sprite" or "nine" or "bar" or "art" ? line.Sprite : null);
        foreach (var sprite in named.OfType<string>().Select(name => name.Split('@')[0]).Where(name => name != "-" && !keys.Sprites.Contains(name)))
            faults.Add(place, $"there is no sprite '{sprite}'");
        // The words of a named text are only an example, because its view sets the text.
        if (line.Words is not { } words || line.Key("key") == "-" || line.Kind == "text" && line.Names.Length > 0)
            return;
        var text = line.Key("key") ?? LineGraphics.LabelKey(words);
        if (text != "UI_" && !keys.Texts.Contains(text))
            faults.Add(place, $"there is no text '{text}' for the label \"{words}\"");
    }

    /// <summary>Finds names in keys for parts of a figure or elements of a widget that don't exist.</summary>
    private IEnumerable<string> FindMissingParts(LayoutLine line)
    {
        var named = partKeys.SelectMany(key => line.Key(key)?.Split(',') ?? []).Concat(line.Key("pose")?.Split(';').Select(part => part.Split(':')[0]) ?? []).ToList();
        if (named.Count == 0)
            return [];
        return named.Except(line.Kind == "art"
            ? game.Runtime.Sprites.PartsOf(line.Sprite).Select(part => part.Name)
            : game.Runtime.Layouts.Files.Find(line.Key("look") ?? line.Sprite)?.Walk().SelectMany(part => part.Names) ?? named);
    }
}
