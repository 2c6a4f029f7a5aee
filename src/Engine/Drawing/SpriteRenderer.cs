using System.Numerics;

namespace Engine.Drawing;

/// <summary>Shows a sprite in the world, with its origin on the entity.</summary>
public sealed class SpriteRenderer : Renderer
{
    /// <summary>The length of one sprite unit in the world.</summary>
    public const float UnitSize = 0.01f;

    public Sprite? Sprite
    {
        get;
        set
        {
            field = value;
            Runtime.Current.Painter.Expect(value);
        }
    }

    public bool FlipX { get; set; }

    public bool FlipY { get; set; }

    public Blend Blend { get; set; }

    /// <summary>The size in world units to which the sprite is repeated, or stretched if it has slices; null for its own size.</summary>
    public Vector2? Size { get; set; }

    public void SetSprite(string? name) => Sprite = Runtime.Current.Sprites.Find(name);

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        Runtime.Current.Painter.Expect(Sprite);   // the sprite's pictures may have been dropped while this renderer was switched off
    }

    protected internal override Rect FindBounds()
    {
        if (Sprite == null)
            return default;
        var box = Box(Sprite);
        return new Rect(FlipX ? -box.Right : box.X, FlipY ? -box.Top : box.Y, box.Width, box.Height).Transformed(Transform.Matrix);
    }

    protected internal override void Draw(Batch batch)
    {
        if (Sprite == null)
            return;
        var color = ShownColor;
        if (color.A > 0)
            Draw(batch, Sprite, color, Blend);
        var flash = ShownFlash;
        if (flash.A > 0)
        {
            flash = flash.WithAlpha(flash.A * color.A);
            Draw(batch, Sprite, flash, Blend.Flash);   // the flash is drawn twice, because once is not bright enough
            Draw(batch, Sprite, flash, Blend.Flash);
        }
    }

    private void Draw(Batch batch, Sprite sprite, Color color, Blend blend)
    {
        var matrix = Transform.Matrix;
        if (FlipX)
            matrix = Matrix3x2.CreateScale(-1, 1) * matrix;
        if (FlipY)
            matrix = Matrix3x2.CreateScale(1, -1) * matrix;
        if (Size == null)
            batch.Draw(sprite, matrix, sprite.Box(UnitSize), color, blend);
        else if (sprite.IsSliced)
            batch.DrawSliced(sprite, matrix, Box(sprite), color, UnitSize, blend);
        else
            batch.DrawTiled(sprite, matrix, Box(sprite), color, UnitSize, blend);
    }

    // When the sprite has another size, its origin stays at the same part of the box.
    private Rect Box(Sprite sprite)
    {
        if (Size is not { } size)
            return sprite.Box(UnitSize);
        var origin = sprite.Pivot / sprite.Size * size;
        return new Rect(-origin.X, -origin.Y, size.X, size.Y);
    }
}
