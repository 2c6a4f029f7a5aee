using System.Text;
using Engine.Drawing.Texts;

namespace Engine.Drawing;

/// <summary>The letters of one language and weight. Widths are those of a line without breaks and tags.</summary>
public sealed class Font
{
    /// <summary>The width of an outline as a part of the text's size.</summary>
    public const float OutlineWidth = 0.2f;

    /// <summary>The height of capital letters above the baseline, for size 1.</summary>
    public const float CapitalHeight = 0.73f;

    private const int UsualGlyphs = 900;   // room for the letters of a whole run through a dungeon, so that the table need not grow in a fight

    private readonly Dictionary<int, float> widths = [];
    private readonly Dictionary<GlyphKey, Glyph> glyphs = [];
    private readonly FontFinder? finder;

    internal Font(string language, bool isBold, FontFinder? finder)
    {
        Language = language;
        IsBold = isBold;
        this.finder = finder;
    }

    public string Language { get; }

    public bool IsBold { get; }

    public float Measure(ReadOnlySpan<char> text, float size)
    {
        var width = 0f;
        foreach (var character in text.EnumerateRunes())
            width += WidthOf(character);
        return width * size;
    }

    /// <summary>The distance from a character to the next, for size 1.</summary>
    public float WidthOf(Rune character)
    {
        if (widths.TryGetValue(character.Value, out var width))
            return width;
        width = finder?.Find(this, character.Value) is { } face ? face.WidthOf(character.Value)
            : IsWide(character.Value) ? 1 : 0.55f;
        return widths[character.Value] = width;
    }

    /// <summary>The picture of a character; null for characters without one, such as a space.</summary>
    internal Glyph? FindGlyph(GlyphKey key, Atlases.Atlas atlas)
    {
        if (glyphs.TryGetValue(key, out var glyph) && glyph.Part?.Page is not ({ IsGone: true } or { IsRetiring: true }))
            return glyph.Part == null ? null : glyph;
        if (glyphs.Count == 0)
            glyphs.EnsureCapacity(UsualGlyphs);
        if (glyphs.Count == glyphs.Capacity)
            ForgetGone();
        glyph = finder?.Find(this, key.Character)?.Draw(key, atlas) ?? default;
        glyphs[key] = glyph;
        return glyph.Part == null ? null : glyph;
    }

    // Texts that grow or shrink leave letters of many sizes behind. These are forgotten when the atlas has dropped the pages that held them.
    private void ForgetGone()
    {
        foreach (var (key, glyph) in glyphs)
        {
            if (glyph.Part?.Page.IsGone == true)
                glyphs.Remove(key);
        }
        if (glyphs.Count > glyphs.Capacity / 2)
            glyphs.EnsureCapacity(glyphs.Capacity + 1);
    }

    private static bool IsWide(int character) => character is >= 0x1100 and <= 0x115f or >= 0x2e80 and <= 0xa4cf
        or >= 0xac00 and <= 0xd7a3 or >= 0xf900 and <= 0xfaff or >= 0xfe30 and <= 0xfe4f
        or >= 0xff00 and <= 0xff60 or >= 0xffe0 and <= 0xffe6 or >= 0x1f300;
}
