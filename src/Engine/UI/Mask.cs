namespace Engine.UI;

/// <summary>Hides everything below the element that lies outside its rectangle, and keeps touches from it.</summary>
public sealed class Mask : Component
{
    public float CornerRadius { get; set; }

    /// <summary>How far the content may stick out of the rectangle.</summary>
    public float Overhang { get; set; }

    internal Rect Box => Entity.Get<Element>()!.Local.Grown(Overhang);

    protected internal override void OnEnabled() => Entity.GetOrAdd<Element>().Mask = this;

    protected internal override void OnDisabled() => Entity.GetOrAdd<Element>().Mask = null;
}
