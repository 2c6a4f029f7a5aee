using System.Numerics;
using Engine.Animation;
using Engine.Drawing;

namespace Engine.UI;

/// <summary>What an element shows. An element has one; what is drawn in front of it is a child.</summary>
public abstract class Graphic : Component, IFadable
{
    private Element? element;

    public Element Element => element ??= Entity.GetOrAdd<Element>();

    /// <summary>Multiplied with the colours of what is shown.</summary>
    public virtual Color Color { get; set; } = Color.White;

    public float Alpha
    {
        get => Color.A;
        set => Color = Color.WithAlpha(value);
    }

    /// <summary>True keeps touches from what lies below it. Flat and sliced ones do, sprites and texts let them through.</summary>
    public bool TakesTouches { get; set; }

    internal virtual void OnResized() { }

    /// <summary>Draws it in the coordinates of its element, which the matrix takes to the screen.</summary>
    internal abstract void Draw(Batch batch, in Matrix3x2 matrix, float opacity);

    protected internal override void OnEnabled()
    {
        Element.Graphic = this;
        OnResized();   // it may have been while this was off
        Element.ChangedRoom();
    }

    protected internal override void OnDisabled()
    {
        if (Element.Graphic == this)
            Element.Graphic = null;
    }

    private protected Color Faded(float opacity) => Color.WithAlpha(Color.A * opacity);
}
