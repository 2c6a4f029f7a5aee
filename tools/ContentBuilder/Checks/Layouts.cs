using Engine.UI.Layouts;

namespace ContentBuilder.Checks;

/// <summary>Every sprite and every label of the views is there.</summary>
internal sealed class Layouts(ContentKeys keys, Faults faults)
{
    private static readonly string[] SpriteKeys = ["frame", "knob", "weapon", "sprite"];

    public void Check(string folder)
    {
        foreach (var file in Directory.GetFiles(folder, "*.txt"))
        {
            if (LayoutParser.Parse(Path.GetFileNameWithoutExtension(file), File.ReadAllText(file), fault => Report(file, fault)) is not { } layout)
                continue;
            foreach (var line in layout.Walk())
                Check(line, new Place(file, line.Number));
        }
    }

    private void Check(LayoutLine line, Place place)
    {
        var named = SpriteKeys.Select(line.Key).Append(line.Kind is "sprite" or "nine" or "bar" or "art" ? line.Sprite : null);
        foreach (var sprite in named.OfType<string>().Select(name => name.Split('@')[0]).Where(name => name != "-" && !keys.Sprites.Contains(name)))
            faults.Add(place, $"there is no sprite '{sprite}'");
        // A text with a name is filled by its view; the words are an example.
        if (line.Words is not { } words || line.Key("key") == "-" || line.Kind == "text" && line.Names.Length > 0)
            return;
        var text = line.Key("key") ?? LineGraphics.LabelKey(words);
        if (text != "UI_" && !keys.Texts.Contains(text))
            faults.Add(place, $"there is no text '{text}' for the label \"{words}\"");
    }

    /// <summary>The parser says "File.txt:12: what".</summary>
    private void Report(string file, string fault)
    {
        var parts = fault.Split(':', 3);
        faults.Add(new Place(file, parts.Length == 3 && int.TryParse(parts[1], out var line) ? line : 1), parts[^1].Trim());
    }
}
