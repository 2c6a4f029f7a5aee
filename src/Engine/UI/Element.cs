using System.Numerics;

namespace Engine.UI;

/// <summary>
/// The rectangle of an element of a view. Its <see cref="Component.Transform"/> is the position of the pivot, in the units of
/// <see cref="Screen"/>; the anchors only say how the rectangle follows when that of its parent changes its size.
/// </summary>
public sealed class Element : Component
{
    private Vector2 size;
    private Vector2 pivot = new(0.5f, 0.5f);

    /// <summary>The points of the parent, from 0 to 1, that the lower left and the upper right corner follow.</summary>
    public Vector2 AnchorMin { get; set; } = new(0, 1);

    /// <inheritdoc cref="AnchorMin"/>
    public Vector2 AnchorMax { get; set; } = new(0, 1);

    /// <summary>Whether a row makes the element as wide as its content. Set for texts and for a width of 0 in a layout.</summary>
    public bool HugsWidth { get; set; }

    /// <summary>Whether a row lets the element keep its own height.</summary>
    public bool HugsHeight { get; set; }

    /// <summary>The factor by which the element and its content are enlarged.</summary>
    public float ContentScale { get; set; } = 1;

    public Vector2 Size
    {
        get => size;
        set
        {
            if (size == value)
                return;
            var grown = value - size;
            size = value;
            if (EntityOrNull == null)
                return;   // the element is still being built from a template
            MoveChildren(grown);
            Resized();
        }
    }

    public float Width
    {
        get => size.X;
        set => Size = size with { X = value };
    }

    public float Height
    {
        get => size.Y;
        set => Size = size with { Y = value };
    }

    /// <summary>The point of the rectangle, from 0 to 1, that lies at the position of the transform. Changing it moves the rectangle.</summary>
    public Vector2 Pivot
    {
        get => pivot;
        set
        {
            if (pivot == value)
                return;
            var moved = (pivot - value) * size;
            pivot = value;
            if (EntityOrNull == null)
                return;
            var children = Entity.Children;
            for (var i = 0; i < children.Count; i++)
            {
                if (children[i].Get<Element>() is { } child)
                    child.Transform.LocalPosition += new Vector3(moved, 0);
            }
        }
    }

    /// <summary>The rectangle relative to its pivot.</summary>
    public Rect Local => Rect.FromCorners(-pivot * size, (Vector2.One - pivot) * size);

    /// <summary>The upright rectangle that the element covers on the screen.</summary>
    public Rect ScreenBox => Local.Transformed(Transform.Matrix);

    /// <summary>The position of the pivot relative to the anchors.</summary>
    public Vector2 AnchoredPosition
    {
        get => new Vector2(Transform.LocalPosition.X, Transform.LocalPosition.Y) - AnchorPoint;
        set => Transform.LocalPosition = new Vector3(value + AnchorPoint, Transform.LocalPosition.Z);
    }

    public Element? Parent => Entity.Parent?.Get<Element>();

    /// <summary>
    /// The graphic on this element. The next three properties hold its components that affect all elements inside. Each component sets itself here while it
    /// is active.
    /// </summary>
    internal Graphic? Graphic { get; set; }

    internal Mask? Mask { get; set; }

    internal CanvasGroup? Group { get; set; }

    internal Canvas? Canvas { get; set; }

    internal LayoutGroup? Layout { get; set; }

    private Vector2 AnchorPoint
    {
        get
        {
            var parent = Parent?.Local ?? default;
            return parent.Min + (AnchorMin + (AnchorMax - AnchorMin) * pivot) * parent.Size;
        }
    }

    /// <summary>Converts a screen point to the coordinates of this rectangle; false when the element is scaled to nothing.</summary>
    public bool TryToLocal(Vector2 screenPoint, out Vector2 local)
    {
        var found = Matrix3x2.Invert(Transform.Matrix, out var inverse);
        local = found ? Vector2.Transform(screenPoint, inverse) : default;
        return found;
    }

    /// <summary>Sets the rectangle relative to the parent's lower left corner.</summary>
    public void Place(in Rect box)
    {
        Size = box.Size / ContentScale;
        var origin = Parent?.Local.Min ?? default;
        Transform.LocalPosition = new Vector3(origin + box.Min + pivot * box.Size, Transform.LocalPosition.Z);
    }

    /// <summary>Changes the size without moving the upper left corner.</summary>
    public void GrowFromCorner(Vector2 newSize)
    {
        var grown = newSize - size;
        if (grown == Vector2.Zero)
            return;
        Size = newSize;
        Transform.LocalPosition += new Vector3(pivot.X * grown.X, (pivot.Y - 1) * grown.Y, 0) * ContentScale;
    }

    protected internal override void OnEnabled() => ChangedRoom();

    protected internal override void OnDisabled() => ChangedRoom();

    /// <summary>
    /// Tells the layout groups that this element needs another size. Parents that are as wide as their content pass the notice on to their own groups.
    /// </summary>
    internal void ChangedRoom()
    {
        Parent?.Layout?.MarkDirty();
        if (Parent is { HugsWidth: true } parent)
            parent.ChangedRoom();
    }

    private void Resized()
    {
        Layout?.MarkDirty();
        Graphic?.OnResized();
        ChangedRoom();
    }

    private void MoveChildren(Vector2 grown)
    {
        var children = Entity.Children;
        for (var i = 0; i < children.Count; i++)
        {
            if (children[i].Get<Element>() is not { } child)
                continue;
            var span = child.AnchorMax - child.AnchorMin;
            var followed = child.AnchorMin + span * child.pivot;
            child.Transform.LocalPosition += new Vector3((followed - pivot) * grown, 0);
            child.Size += span * grown / child.ContentScale;
        }
    }
}
