namespace Engine.UI;

/// <summary>Cuts off what lies below the element and outside its rectangle, for the eye and for touches.</summary>
public sealed class Mask : Component
{
    public float CornerRadius { get; set; }

    protected internal override void OnEnabled() => Entity.GetOrAdd<Element>().Mask = this;

    protected internal override void OnDisabled() => Entity.GetOrAdd<Element>().Mask = null;
}
