using System.Numerics;
using Engine.Drawing;

namespace Engine.UI;

public enum ImageShape
{
    /// <summary>The whole sprite in its own proportions.</summary>
    Fit,

    /// <summary>The sprite in its own proportions, so large that it fills the rectangle.</summary>
    Cover,

    Tile,

    /// <summary>The sprite with corners that keep their size, and the rest stretched.</summary>
    Sliced,

    /// <summary>No sprite but a single colour, perhaps with round corners.</summary>
    Flat,
}

/// <summary>Where an image begins of which only a part is shown.</summary>
public enum FillFrom
{
    Left,
    Bottom,

    /// <summary>At the top, and then clockwise.</summary>
    Clockwise,
}

/// <summary>A sprite or a flat colour in the rectangle of its element.</summary>
public class Image : Graphic
{
    private float fillAmount = 1;
    private bool isBrightened;

    /// <summary>The sprite to show. Without one nothing is drawn, except for <see cref="ImageShape.Flat"/>.</summary>
    public Sprite? Sprite
    {
        get;
        set
        {
            field = value;
            if (value != null)
                Expect(value);
        }
    }

    public ImageShape Shape { get; set; }

    /// <summary>The size of the corners of a sliced sprite, relative to the sprite's own.</summary>
    public float CornerScale { get; set; } = 1;

    /// <summary>The radius of the corners of a flat image, in screen units.</summary>
    public float CornerRadius { get; set; }

    /// <summary>Whether a flat image is an ellipse.</summary>
    public bool IsRound { get; set; }

    /// <summary>The angle by which the sprite is turned inside its rectangle, in degrees counter-clockwise.</summary>
    public float Angle { get; set; }

    public bool IsMirrored { get; set; }

    /// <summary>Whether the image is added as light to what lies below.</summary>
    public bool IsLight { get; set; }

    public FillFrom FillFrom { get; set; }

    /// <summary>The part of the image that is shown, from 0 to 1. Other values become the nearest of these.</summary>
    public float FillAmount
    {
        get => fillAmount;
        set
        {
            var amount = value > 0 ? MathF.Min(value, 1) : 0;   // written so that NaN counts as 0
            if (amount == fillAmount)
                return;
            var before = fillAmount;
            fillAmount = amount;
            OnFilled(before);
        }
    }

    private protected Blend Blend => isBrightened ? Blend.Flash : IsLight ? Blend.Added : Blend.Normal;

    public void SetSprite(string? name) => Sprite = Runtime.Current.Sprites.Find(name);

    internal override void Draw(Batch batch, in Matrix3x2 matrix, float opacity) =>
        DrawShape(batch, matrix, Element.Local, Faded(opacity));

    /// <summary>Adds some of the image's own colours as light, to brighten it.</summary>
    internal void Brighten(Batch batch, float opacity)
    {
        const float Share = 0.24f;
        var light = Faded(opacity * Share);
        isBrightened = true;
        DrawShape(batch, Transform.Matrix, Element.Local, light with { G = light.G / 2 });   // less green, or gold would turn lemon yellow
        isBrightened = false;
    }

    private protected virtual void Expect(Sprite sprite) => Runtime.Current.Painter.Expect(sprite, isInterface: true);

    private protected virtual void OnFilled(float before) { }

    private protected void DrawShape(Batch batch, in Matrix3x2 matrix, in Rect box, Color color)
    {
        if (fillAmount <= 0)
            return;
        if (fillAmount < 1 && FillFrom == FillFrom.Clockwise && Sprite != null)
        {
            batch.DrawClock(Sprite, matrix, Fitted(Sprite, box), color, fillAmount, Blend);
            return;
        }
        if (fillAmount < 1)
            batch.PushClip(matrix, FilledPart(box));
        if (Shape == ImageShape.Flat && IsRound)
            batch.FillEllipse(matrix, box, color, Blend);
        else if (Shape == ImageShape.Flat)
            batch.Fill(matrix, box, color, CornerRadius, Blend);
        else if (Sprite != null)
            DrawSprite(batch, Sprite, matrix, box, color);
        if (fillAmount < 1)
            batch.PopClip();
    }

    private protected static Rect Fitted(Sprite sprite, in Rect box) =>
        Rect.Around(box.Center, sprite.Size * MathF.Min(box.Width / sprite.Size.X, box.Height / sprite.Size.Y));

    private void DrawSprite(Batch batch, Sprite sprite, in Matrix3x2 matrix, in Rect box, Color color)
    {
        switch (Shape)
        {
            case ImageShape.Sliced:
                batch.DrawSliced(sprite, matrix, box, color, CornerScale, Blend);
                return;
            case ImageShape.Tile:
                batch.DrawTiled(sprite, matrix, box, color, 1, Blend);
                return;
        }
        var (sin, cos) = MathF.SinCos(Angle * (MathF.PI / 180));
        var turned = new Vector2(
            (sprite.Size.X * MathF.Abs(cos)) + (sprite.Size.Y * MathF.Abs(sin)),
            (sprite.Size.X * MathF.Abs(sin)) + (sprite.Size.Y * MathF.Abs(cos)));
        var (across, down) = (box.Width / turned.X, box.Height / turned.Y);
        var size = sprite.Size * (Shape == ImageShape.Cover ? MathF.Max(across, down) : MathF.Min(across, down));
        if (Angle == 0 && !IsMirrored)
        {
            batch.Draw(sprite, matrix, Rect.Around(box.Center, size), color, Blend);
            return;
        }
        var side = IsMirrored ? -1 : 1;
        var turn = new Matrix3x2(cos * side, sin * side, -sin, cos, box.Center.X, box.Center.Y);
        batch.Draw(sprite, turn * matrix, Rect.Around(Vector2.Zero, size), color, Blend);
    }

    private Rect FilledPart(in Rect box) => FillFrom == FillFrom.Bottom
        ? box with { Height = box.Height * fillAmount }
        : box with { Width = box.Width * fillAmount };
}
