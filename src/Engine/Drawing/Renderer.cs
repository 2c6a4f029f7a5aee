using System.Numerics;
using Engine.Animation;

namespace Engine.Drawing;

/// <summary>Something that cameras see. It is drawn by its layer, then its order, then from the back of the room to the front.</summary>
public abstract class Renderer : Component, IFadable
{
    public Color Color { get; set; } = Color.White;

    public float Alpha
    {
        get => Color.A;
        set => Color = Color.WithAlpha(value);
    }

    public SortingLayer Layer { get; set; } = SortingLayer.Default;

    /// <summary>Higher ones lie in front of lower ones of the same layer.</summary>
    public int Order { get; set; }

    public Material Material { get; set; } = Material.Plain;

    /// <summary>Light that is added to the picture, such as white for the moment of a hit.</summary>
    public Color Flash { get; set; } = Color.Clear;

    /// <summary>Furniture is half as dark as the ground on which it stands; figures and whatever matters in a fight are never dark.</summary>
    public bool IsLit { get; set; }

    /// <summary>What falls on it now, if it is lit.</summary>
    internal Color Light { get; set; } = Color.White;

    /// <summary>The part of the world that it may paint.</summary>
    public Rect Bounds => FindBounds();

    /// <summary>The group that it is sorted with, if any.</summary>
    internal SortingGroup? Group { get; set; }

    /// <summary>Its number in the order in which renderers came to life.</summary>
    internal int Sequence { get; set; }

    /// <summary>Where the drawing list keeps it.</summary>
    internal int Place { get; set; }

    /// <summary>The colour to draw with, all influences together.</summary>
    protected Color ShownColor => Group == null ? Color * Material.Tint * Light : Color * Material.Tint * Light * Group.Color;

    /// <summary>All light to be added, or clear.</summary>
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

    /// <summary>The part of the world that it may paint; what lies outside a camera's view is left out.</summary>
    protected internal abstract Rect FindBounds();

    protected internal abstract void Draw(Batch batch);

    /// <summary>Whether a whirl drags at it.</summary>
    internal bool IsBent => Group == null ? Layer is SortingLayer.Ground or SortingLayer.Default : !Group.IsFirm && Group.Layer == SortingLayer.Default;

    /// <summary>The place that decides what stands in front: its own, or that of the whole figure.</summary>
    internal Vector3 SortingPlace => (Group?.Transform ?? Transform).Position;
}
