using System.Numerics;

namespace Engine.Drawing;

/// <summary>One line of text in the world, centred on its entity.</summary>
public sealed class TextRenderer : Renderer
{
    private string text = "";
    private float width = -1;

    public TextRenderer() => Layer = SortingLayer.Effect;

    public string Text
    {
        get => text;
        set
        {
            if (text == value)
                return;
            text = value ?? "";
            width = -1;
        }
    }

    /// <summary>The size of the letters in world units.</summary>
    public float Size { get; set; } = 0.3f;

    public Color? Outline { get; set; } = TextStyle.Ink;

    /// <summary>The width of the whole line, in world units at its own scale.</summary>
    public float Width
    {
        get
        {
            if (width < 0)
                width = Runtime.Current.Fonts.Bold.Measure(text, 1);   // for size 1, so that a change of size needs no new measuring
            return width * Size;
        }
    }

    protected internal override Rect FindBounds() =>
        Rect.Around(Vector2.Zero, new Vector2(Width + Size, Size * 2)).Transformed(Transform.Matrix);

    protected internal override void Draw(Batch batch)
    {
        var start = new Vector2(-Width / 2, -Size * Font.CapitalHeight / 2);
        batch.DrawText(Runtime.Current.Fonts.Bold, text, Transform.Matrix, start, new TextStyle(Size, ShownColor, Outline));
    }
}
