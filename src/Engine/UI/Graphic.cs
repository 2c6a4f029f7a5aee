namespace Engine.UI;

/// <summary>What an element shows. An element has one; what is drawn in front of it is a child.</summary>
public abstract class Graphic : Component
{
    private Element? element;

    public Element Element => element ??= Entity.GetOrAdd<Element>();

    /// <summary>Multiplied with the colours of what is shown.</summary>
    public virtual Color Color { get; set; } = Color.White;

    /// <summary>True keeps touches from what lies below it. Flat and sliced ones do, sprites and texts let them through.</summary>
    public bool TakesTouches { get; set; }

    internal virtual void OnResized() { }

    protected internal override void OnEnabled()
    {
        Element.Graphic = this;
        Element.ChangedRoom();
    }

    protected internal override void OnDisabled()
    {
        if (Element.Graphic == this)
            Element.Graphic = null;
    }
}
