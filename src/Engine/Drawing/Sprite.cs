using System.Numerics;
using Engine.Drawing.Atlases;

namespace Engine.Drawing;

/// <summary>What of a sliced sprite keeps its size, in sprite units.</summary>
public readonly record struct Insets(float Left, float Top, float Right, float Bottom);

/// <summary>
/// A drawing from the sprites folder. 100 of its units are one unit of the world, one is one unit of the screen. All of
/// this is known without drawing it.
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

    /// <summary>Its path below the sprites folder, with its look: <c>icon/heart</c>, <c>icon/heart_B</c>, <c>ui/panel@dark</c>.</summary>
    public string Name { get; }

    public Vector2 Size { get; }

    /// <summary>The sprite's origin, seen from its lower left corner; y points up.</summary>
    public Vector2 Pivot { get; }

    public Insets Slice { get; }

    public bool IsSliced => Slice != default;

    /// <summary>More along its longer side would show nothing new.</summary>
    internal float MostPixels { get; }

    internal SpriteSource Source { get; }

    /// <summary>Its pictures in the atlas, one for each size at which it is drawn.</summary>
    internal SpriteImages Images { get; } = new();

    /// <summary>The box it fills when its origin lies at 0,0 and its units have the given size.</summary>
    public Rect Box(float unitSize) => new(-Pivot.X * unitSize, -Pivot.Y * unitSize, Size.X * unitSize, Size.Y * unitSize);

    public override string ToString() => Name;
}
