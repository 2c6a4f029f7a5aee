/*
 * Recognizes the markup tags in a text and turns each into the look of what follows it. TagEnd
 * finds where a tag ends, and With takes the words between its brackets and returns a changed copy
 * of the look. No earlier looks are remembered, so a closing tag resets its property to null or
 * false, even inside another tag of the same kind.
 */
using System.Globalization;

namespace Engine.UI.Texts;

/// <summary>The looks that tags give to a part of a text.</summary>
internal readonly record struct TextLook(Color? Color, float? Size, string? Link, bool IsBold)
{
    private static readonly Color linkColor = Engine.Color.Parse("#6fe9f2");

    private static readonly Dictionary<string, Color> names = new(StringComparer.OrdinalIgnoreCase)
    {
        ["white"] = Engine.Color.Parse("#ffffff"),
        ["black"] = Engine.Color.Parse("#22162e"),
        ["red"] = Engine.Color.Parse("#ff6b57"),
        ["green"] = Engine.Color.Parse("#a9e86a"),
        ["blue"] = Engine.Color.Parse("#6fe9f2"),
        ["yellow"] = Engine.Color.Parse("#ffcf3f"),
        ["orange"] = Engine.Color.Parse("#ffb02e"),
        ["grey"] = Engine.Color.Parse("#b9aed8"),
    };

    /// <summary>The index after the tag that begins here; 0 when it is no tag but an ordinary character.</summary>
    public static int TagEnd(string text, int start)
    {
        // A missing '>' gives -1 + 1 = 0, which means no tag. For "<b>" at 0, end is 3 and the
        // slice below has length 1.
        var end = text[start] == '<' ? text.IndexOf('>', start) + 1 : 0;
        return end > 0 && IsTag(text.AsSpan(start + 1, end - start - 2)) ? end : 0;
    }

    /// <summary>The look after a tag, which is given without its angle brackets.</summary>
    public TextLook With(ReadOnlySpan<char> tag) => tag switch
    {
        "b" => this with { IsBold = true },
        "/b" => this with { IsBold = false },
        "/color" => this with { Color = null },
        "/size" => this with { Size = null },
        "/link" => this with { Link = null, Color = null },
        _ => WithValue(tag),
    };

    private TextLook WithValue(ReadOnlySpan<char> tag)
    {
        var value = tag[(tag.IndexOf('=') + 1)..].Trim('"');
        // Names win over colour codes; a value that is neither keeps the current colour.
        if (tag.StartsWith("color="))
            return this with { Color = names.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(value, out var named) ? named : Engine.Color.TryParse(value, out var color) ? color : Color };
        if (tag.StartsWith("size=") && float.TryParse(value, CultureInfo.InvariantCulture, out var size))
            return this with { Size = size };
        return tag.StartsWith("link=") ? this with { Link = value.ToString(), Color = linkColor } : this;
    }

    /// <summary>
    /// Checks only how a valued tag begins, so "size=abc" counts as a tag although With then
    /// changes nothing.
    /// </summary>
    private static bool IsTag(ReadOnlySpan<char> tag) =>
        tag is "b" or "/b" or "/color" or "/size" or "/link" || tag.StartsWith("color=") || tag.StartsWith("size=") || tag.StartsWith("link=");
}
