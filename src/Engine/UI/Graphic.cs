using System.Numerics;
using Engine.Animation;
using Engine.Drawing;

namespace Engine.UI;

/// <summary>What an element shows. Each element has only one graphic; anything drawn over it is a child.</summary>
public abstract class Graphic : Component, IFadable
{
    private Element? element;

    public Element Element => element ??= Entity.GetOrAdd<Element>();

    /// <summary>Multiplied with the colours of the graphic.</summary>
    public Color Color { get; set; } = Color.White;

    public float Alpha
    {
        get => Color.A;
        set => Color = Color.WithAlpha(value);
    }

    /// <summary>Whether touches stop here instead of reaching what lies below. True for flat and sliced images, false for sprites and texts.</summary>
    public bool TakesTouches { get; set; }

    internal virtual void OnResized() { }

    /// <summary>Draws the graphic in the coordinates of its element, which the matrix transforms to the screen.</summary>
    internal abstract void Draw(Batch batch, in Matrix3x2 matrix, float opacity);

    protected internal override void OnEnabled()
    {
        Element.Graphic = this;
        OnResized();   // the element may have changed its size while the graphic was disabled
        Element.ChangedRoom();
    }

    protected internal override void OnDisabled()
    {
        if (Element.Graphic == this)
            Element.Graphic = null;
    }

    private protected Color Faded(float opacity) => Color.WithAlpha(Color.A * opacity);
}
