using Engine.Drawing.Texts;

namespace Engine.Drawing;

/// <summary>
/// The fonts of the texts, one for each language and weight. Without a window every character has the same width, so that tests measure
/// the same on every machine.
/// </summary>
public sealed class Fonts
{
    private readonly Dictionary<(string Language, bool IsBold), Font> fonts = [];
    private readonly FontFinder? finder;

    /// <param name="ownFolder">with those that come along with the game; null for characters without a font</param>
    internal Fonts(string? ownFolder) => finder = ownFolder != null ? new FontFinder(ownFolder) : null;

    /// <summary>The language whose letters are preferred for characters that several languages share, such as <c>ja</c> or <c>zh-Hant</c>.</summary>
    public string Language { get; set; } = "en";

    public Font Bold => Find(Language);

    public Font Regular => Find(Language, isBold: false);

    public Font Find(string language, bool isBold = true)
    {
        if (!fonts.TryGetValue((language, isBold), out var font))
            fonts.Add((language, isBold), font = new Font(language, isBold, finder));
        return font;
    }
}
