using Engine.Drawing.Atlases;

namespace Engine.Drawing.Texts;

/// <summary>
/// A character at a size in pixels, either its filled shape or the wider one of its outline, so many quarters of a pixel to the right.
/// </summary>
internal readonly record struct GlyphKey(int Character, int PixelSize, bool IsOutline, int Quarter);

/// <summary>Its picture. Left and top are the distance in pixels from the pen on the baseline, with y up.</summary>
internal readonly record struct Glyph(AtlasPart? Part, int Left, int Top);
