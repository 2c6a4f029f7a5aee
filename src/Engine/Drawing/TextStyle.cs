namespace Engine.Drawing;

/// <summary>How a line of text is drawn. An outline lies behind all letters of the line.</summary>
public readonly record struct TextStyle(float Size, Color Color, Color? Outline = null)
{
    /// <summary>The dark colour of outlines.</summary>
    public static readonly Color Ink = Color.Parse("#22162e");
}
