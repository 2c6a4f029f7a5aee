using Engine.Animation;

namespace Engine.Drawing;

/// <summary>
/// Makes all renderers below its entity one figure, so that no part of another figure is drawn between them. Inside the group parts are
/// drawn by their own order. Colour and flash apply to all of them.
/// </summary>
public sealed class SortingGroup : Component, IFadable
{
    public SortingLayer Layer { get; set; } = SortingLayer.Default;

    public int Order { get; set; }

    public Color Color { get; set; } = Color.White;

    public float Alpha
    {
        get => Color.A;
        set => Color = Color.WithAlpha(value);
    }

    public Color Flash { get; set; } = Color.Clear;

    /// <summary>Whether the figure keeps its shape near a <see cref="Whirl"/>.</summary>
    public bool IsFirm { get; set; }

    internal int Sequence { get; private set; }

    protected internal override void OnEnabled()
    {
        Entity.SortingGroup = this;
        Sequence = Runtime.Current.Painter.NextSequence();
    }

    protected internal override void OnDisabled()
    {
        if (Entity.SortingGroup == this)
            Entity.SortingGroup = null;
    }
}
