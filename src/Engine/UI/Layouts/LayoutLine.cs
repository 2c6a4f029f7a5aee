using System.Globalization;
using System.Numerics;

namespace Engine.UI.Layouts;

[Flags]
internal enum Edges
{
    None = 0,
    Left = 1,
    Right = 2,
    Top = 4,
    Bottom = 8,
    Centre = 16,
    Fill = 32,
}

/// <summary>One line of a layout file with the lines below it. Lengths are those of the file, with y pointing down.</summary>
internal sealed class LayoutLine
{
    private static readonly Dictionary<string, string> none = [];

    private Dictionary<string, string> keys = none;
    private bool sharesKeys = true;   // copies of the line use the same keys until one of them is changed

    public required string File { get; init; }

    public required int Number { get; init; }

    public required string Kind { get; init; }

    /// <summary>The names of the view's fields that get this element.</summary>
    public string[] Names { get; init; } = [];

    /// <summary>The name of a sprite or, for a widget, of its class.</summary>
    public string Sprite { get; set; } = "-";

    public Vector2 Corner { get; set; }

    public Vector2 Size { get; init; }

    public Edges Edges { get; set; }

    /// <summary>For reading only; <see cref="SetKey"/> changes a key.</summary>
    public Dictionary<string, string> Keys => keys;

    public string? Words { get; set; }

    /// <summary>Whether the element is the content that a scroll view moves, and not a part of that content.</summary>
    public bool IsScrolled { get; set; }

    public List<LayoutLine> Children { get; set; } = [];

    /// <summary>The widget that a <c>use</c> or <c>cell</c> line stands for, with the changes of that line. Built when it is first needed.</summary>
    public LayoutLine? Widget { get; set; }

    /// <summary>Builds another copy of this line's element. Kept here, so that thousands of copies share one function.</summary>
    public Func<Entity>? Maker { get; set; }

    public string Place => $"{File}.txt:{Number}";

    public bool IsWidget => Kind is "use" or "cell" && Sprite != "-";

    public string? Key(string key) => keys.GetValueOrDefault(key);

    public bool Has(string key) => keys.ContainsKey(key);

    /// <summary>Changes a key; null removes it.</summary>
    public void SetKey(string key, string? value)
    {
        if (sharesKeys)
            (keys, sharesKeys) = (new Dictionary<string, string>(keys), false);
        if (value == null)
            keys.Remove(key);
        else
            keys[key] = value;
    }

    public float Value(string key, float otherwise) =>
        keys.TryGetValue(key, out var text) && float.TryParse(text, CultureInfo.InvariantCulture, out var value) ? value : otherwise;

    public Vector2 Pair(string key, Vector2 otherwise, char separator = ',')
    {
        if (Key(key)?.Split(separator) is not { } words)
            return otherwise;
        var x = float.TryParse(words[0], CultureInfo.InvariantCulture, out var first) ? first : otherwise.X;
        return new Vector2(x, words.Length > 1 && float.TryParse(words[1], CultureInfo.InvariantCulture, out var second) ? second : x);
    }

    /// <summary>A full copy including all lines below, which can be changed.</summary>
    public LayoutLine Clone()
    {
        sharesKeys = true;
        var copy = (LayoutLine)MemberwiseClone();
        (copy.Children, copy.Widget, copy.Maker) = (Children.ConvertAll(child => child.Clone()), null, null);
        return copy;
    }

    public IEnumerable<LayoutLine> Walk()
    {
        yield return this;
        foreach (var child in Children)
        {
            foreach (var line in child.Walk())
                yield return line;
        }
    }

    /// <summary>All lines below that belong to the same view, without those inside widgets of their own.</summary>
    public IEnumerable<LayoutLine> Own()
    {
        foreach (var child in Children)
        {
            yield return child;
            if (child.IsWidget)
                continue;
            foreach (var line in child.Own())
                yield return line;
        }
    }
}
