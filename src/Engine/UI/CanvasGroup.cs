using Engine.Animation;

namespace Engine.UI;

/// <summary>Makes an element and everything below it transparent. At 0 it is invisible but still takes touches.</summary>
public sealed class CanvasGroup : Component, IFadable
{
    public float Opacity { get; set; } = 1;

    float IFadable.Alpha
    {
        get => Opacity;
        set => Opacity = value;
    }

    /// <summary>When false, touches pass through to elements below.</summary>
    public bool TakesTouches { get; set; } = true;

    protected internal override void OnEnabled() => Entity.GetOrAdd<Element>().Group = this;

    protected internal override void OnDisabled() => Entity.GetOrAdd<Element>().Group = null;
}
