using System.Numerics;
using Engine.Animation;

namespace Engine.Drawing;

/// <summary>Something that cameras see. Renderers are drawn by their layer, then by their order, then from the back of the room to the front.</summary>
public abstract class Renderer : Component, IFadable
{
    public Color Color { get; set; } = Color.White;

    public float Alpha
    {
        get => Color.A;
        set => Color = Color.WithAlpha(value);
    }

    public SortingLayer Layer { get; set; } = SortingLayer.Default;

    /// <summary>Within a layer, renderers with a higher order lie in front.</summary>
    public int Order { get; set; }

    public Material Material { get; set; } = Material.Plain;

    /// <summary>Light that is added to the picture, such as white when a figure is hit.</summary>
    public Color Flash { get; set; } = Color.Clear;

    /// <summary>
    /// Whether a dark ground also darkens this renderer, though less. Meant for furniture; figures and everything else that matters in a fight stay bright.
    /// </summary>
    public bool IsLit { get; set; }

    /// <summary>The light on this renderer, if <see cref="IsLit"/>.</summary>
    internal Color Light { get; set; } = Color.White;

    public Rect Bounds => FindBounds();

    internal SortingGroup? Group { get; set; }

    /// <summary>The number of this renderer in the order in which they were activated.</summary>
    internal int Sequence { get; set; }

    /// <summary>The index of this renderer in the drawing list.</summary>
    internal int Place { get; set; }

    protected Color ShownColor => Group == null ? Color * Material.Tint * Light : Color * Material.Tint * Light * Group.Color;

    /// <summary>The light to add when drawing: the renderer's own flash or glow, or the flash of its group if that is stronger.</summary>
    protected Color ShownFlash
    {
        get
        {
            var own = Flash.A > 0 ? Flash : Material.Glow;
            return Group != null && Group.Flash.A > own.A ? Group.Flash : own;
        }
    }

    protected internal override void OnEnabled() => Runtime.Current.Painter.Add(this);

    protected internal override void OnDisabled() => Runtime.Current.Painter.Remove(this);

    /// <summary>The part of the world that the renderer may cover. It is skipped when no camera sees that part.</summary>
    protected internal abstract Rect FindBounds();

    protected internal abstract void Draw(Batch batch);

    /// <summary>Whether whirls, the holes that suck in the picture around them, distort this renderer.</summary>
    internal bool IsBent => Group == null ? Layer is SortingLayer.Ground or SortingLayer.Default : !Group.IsFirm && Group.Layer == SortingLayer.Default;

    internal Vector3 SortingPlace => (Group?.Transform ?? Transform).Position;
}
