using System.Numerics;
using Engine.Drawing.Atlases;

namespace Engine.Drawing;

/// <summary>The edges of a sliced sprite that keep their size, in sprite units.</summary>
public readonly record struct Insets(float Left, float Top, float Right, float Bottom);

/// <summary>
/// A drawing from the sprites folder. 100 sprite units are one world unit, and one sprite unit is one screen unit. Size and pivot are known
/// before the sprite is drawn.
/// </summary>
public sealed class Sprite
{
    internal Sprite(string name, SpriteSource source, SpriteHeader header)
    {
        Name = name;
        Source = source;
        Size = new Vector2(header.Width, header.Height);
        Pivot = new Vector2(-header.Left, header.Top + header.Height);
        Slice = header.Slice;
        MostPixels = header.MostPixels;
    }

    /// <summary>The path below the sprites folder, with the look: <c>icon/heart</c>, <c>icon/heart_B</c>, <c>ui/panel@dark</c>.</summary>
    public string Name { get; }

    public Vector2 Size { get; }

    /// <summary>The sprite's origin, measured from its lower left corner, with y up.</summary>
    public Vector2 Pivot { get; }

    public Insets Slice { get; }

    public bool IsSliced => Slice != default;

    /// <summary>The most pixels along the longer side that the drawing has detail for.</summary>
    internal float MostPixels { get; }

    internal SpriteSource Source { get; }

    /// <summary>The pictures of the sprite in the atlas, one for each size at which it is drawn.</summary>
    internal SpriteImages Images { get; } = new();

    /// <summary>The rectangle that the sprite fills with its origin at 0,0 and units of the given size.</summary>
    public Rect Box(float unitSize) => new(-Pivot.X * unitSize, -Pivot.Y * unitSize, Size.X * unitSize, Size.Y * unitSize);

    public override string ToString() => Name;
}
