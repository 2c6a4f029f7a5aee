namespace Engine.UI;

/// <summary>Cuts off what lies below the element and outside its rectangle, for the eye and for touches.</summary>
public sealed class Mask : Component
{
    public float CornerRadius { get; set; }

    /// <summary>How far things may still reach out over the rectangle.</summary>
    public float Overhang { get; set; }

    internal Rect Box => Entity.Get<Element>()!.Local.Grown(Overhang);

    protected internal override void OnEnabled() => Entity.GetOrAdd<Element>().Mask = this;

    protected internal override void OnDisabled() => Entity.GetOrAdd<Element>().Mask = null;
}
