using Engine.Drawing;

namespace Engine.UI;

public enum ImageShape
{
    /// <summary>The whole sprite in its own proportions.</summary>
    Fit,

    /// <summary>In its own proportions, so large that it leaves nothing free.</summary>
    Cover,

    /// <summary>Repeated in its own size.</summary>
    Tile,

    /// <summary>The corners keep their size, the rest is stretched.</summary>
    Sliced,

    /// <summary>No sprite but one colour, with round corners if wanted.</summary>
    Flat,
}


/// <summary>A sprite or a flat colour in the rectangle of its element.</summary>
public class Image : Graphic
{
    private float fillAmount = 1;

    /// <summary>Nothing is drawn without one, except for <see cref="ImageShape.Flat"/>.</summary>
    public Sprite? Sprite { get; set; }

    public ImageShape Shape { get; set; }

    /// <summary>How large the corners of a sliced sprite are, 1 for its own size.</summary>
    public float CornerScale { get; set; } = 1;

    /// <summary>Of a flat one, in screen units.</summary>
    public float CornerRadius { get; set; }

    /// <summary>Makes a flat one an ellipse.</summary>
    public bool IsRound { get; set; }

    /// <summary>Degrees counter-clockwise by which the sprite is turned inside its rectangle.</summary>
    public float Angle { get; set; }

    public bool IsMirrored { get; set; }

    /// <summary>True adds its light to what lies below.</summary>
    public bool IsLight { get; set; }

    public FillFrom FillFrom { get; set; }

    /// <summary>The part that is shown, from 0 to 1; anything else is brought into that range.</summary>
    public float FillAmount
    {
        get => fillAmount;
        set
        {
            var amount = value > 0 ? MathF.Min(value, 1) : 0;   // not a number counts as 0
            if (amount == fillAmount)
                return;
            var before = fillAmount;
            fillAmount = amount;
            OnFilled(before);
        }
    }

    public void SetSprite(string? name) => Sprite = Runtime.Current.Sprites.Find(name);

    private protected virtual void OnFilled(float before) { }
}
