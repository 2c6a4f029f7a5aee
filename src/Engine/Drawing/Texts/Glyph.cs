using Engine.Drawing.Atlases;

namespace Engine.Drawing.Texts;

/// <summary>
/// Identifies the picture of a character: its size in pixels, whether it is the wider shape for the outline, and by how many quarters of a
/// pixel it is moved to the right.
/// </summary>
internal readonly record struct GlyphKey(int Character, int PixelSize, bool IsOutline, int Quarter);

/// <summary>The picture of a character. Left and top are its distance in pixels from the pen on the baseline, with y up.</summary>
internal readonly record struct Glyph(AtlasPart? Part, int Left, int Top);
