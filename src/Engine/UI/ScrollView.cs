using System.Numerics;

namespace Engine.UI;

/// <summary>Shows a part of content that is larger than the view, and scrolls by dragging, by the mouse wheel and by code.</summary>
public sealed class ScrollView : Component, IPointerDrag, IPointerDown, IPointerUp, IPressArea
{
    private const float WheelStep = 120;
    private const float SpeedLeftAfterSecond = 0.05f;
    private const float RunSpeed = 100;          // a slower list seems to be at rest
    private const float FlickSec = 0.05f;        // how much of a drag says how fast the list runs on: on fast displays the mouse reports nothing in some frames
    private const float SnapSpeed = 400;         // below this speed the list snaps to a stop
    private const float SnapLeftAfterSecond = 1e-6f;

    private Element? element;
    private float dragStart;
    private float heldAt;   // where the list was in the last frame in which the player held it
    private float speed;
    private float wheelLeft;
    private int? holder;   // the pointer that holds the list; of two fingers the newer one
    private int stop;
    private bool isAtStop = true;

    /// <summary>Raised when the list has come to rest at another of its stops, with the numbers of the new and the old one.</summary>
    public event Action<int, int>? Stopped;

    /// <summary>The number of evenly spaced positions at which the list may come to rest; 0 when it may do so anywhere.</summary>
    public int Stops { get; set; }

    /// <summary>The element that moves. It is at (0, 0) when the list shows its beginning.</summary>
    public required Element Content { get; init; }

    public bool IsVertical { get; set; } = true;

    public Element Viewport => element ??= Entity.GetOrAdd<Element>();

    /// <summary>How far the content can be scrolled.</summary>
    public float Range => MathF.Max(0, ContentLength() - (IsVertical ? Viewport.Height : Viewport.Width));

    /// <summary>How far the content is scrolled from its beginning, in screen units. Setting it stops the list there.</summary>
    public float Offset
    {
        get => IsVertical ? Content.AnchoredPosition.Y : -Content.AnchoredPosition.X;
        set
        {
            var before = Offset;
            Stop();
            MoveTo(value);
            (dragStart, heldAt) = (dragStart + Offset - before, Offset);   // a hand that holds the list drags it on from there
        }
    }

    /// <summary>Scrolls just far enough to show an element.</summary>
    public void Show(Element shown)
    {
        if (!Viewport.TryToLocal(new Vector2(shown.Transform.Position.X, shown.Transform.Position.Y), out var place))
            return;
        var (window, own) = (Viewport.Local, shown.Local);
        var (before, after) = IsVertical
            ? (window.Top - (place.Y + own.Top), place.Y + own.Y - window.Y)
            : (place.X + own.X - window.X, window.Right - (place.X + own.Right));
        if (before < 0)
            Offset += before;
        else if (after < 0)
            Offset -= after;
    }

    public void OnPointerDown(in PointerEvent pointer)
    {
        (holder, isAtStop, speed) = (pointer.PointerId, false, 0);
        dragStart = heldAt = Offset;
    }

    public void OnPointerDrag(in PointerEvent pointer)
    {
        if (pointer.PointerId != holder)
            return;
        var moved = (pointer.Position - pointer.PressPosition) / MathF.Max(0.01f, Transform.Scale.Y);
        MoveTo(dragStart + (IsVertical ? moved.Y : -moved.X));
    }

    public void OnPointerUp(in PointerEvent pointer)
    {
        if (pointer.PointerId == holder)
            holder = null;
    }

    /// <summary>Stops the list where it is; false when it has seemed to be at rest.</summary>
    internal bool Stop()
    {
        var wasRunning = MathF.Abs(speed) > RunSpeed;
        (speed, wheelLeft) = (0, 0);
        return wasRunning;
    }

    /// <summary>Whether the list can scroll in that direction.</summary>
    internal bool HasMore(Vector2 direction) =>
        (IsVertical ? -direction.Y : direction.X) is var ahead && (ahead > 0 ? Offset < Range - 1 : ahead < 0 && Offset > 1);

    internal void TurnWheel(Vector2 notches)
    {
        wheelLeft -= (IsVertical || notches.X == 0 ? notches.Y : -notches.X) * WheelStep;
        isAtStop = false;
    }

    protected internal override FrameGroup FrameGroup => FrameGroup.Views;

    protected internal override void OnFrame(float frameTime)
    {
        var time = Runtime.Current.Clock.RealFrameTime;
        if (Offset > 0 && Offset > Range)
            Offset = Range;   // the content has become shorter
        if (wheelLeft != 0)
            FollowWheel(time);
        if (holder != null)
        {
            if (time > 0)
                speed += (((Offset - heldAt) / time) - speed) * MathF.Min(time / FlickSec, 1);
            heldAt = Offset;
            return;
        }
        if (Stops > 1 && !isAtStop && wheelLeft == 0 && MathF.Abs(speed) < SnapSpeed)
            Snap(time);
        if (speed == 0)
            return;
        var before = Offset;
        MoveTo(before + (speed * time));
        speed *= MathF.Pow(SpeedLeftAfterSecond, time);
        if (MathF.Abs(speed) < 10 || Offset == before)   // it has come to its end
            speed = 0;
    }

    protected internal override void OnDisabled() => (holder, speed, wheelLeft) = (null, 0, 0);

    private void Snap(float time)
    {
        speed = 0;
        var distance = MathF.Max(1, Range / (Stops - 1));
        var nearest = (int)MathF.Round(Offset / distance);
        var missing = (nearest * distance) - Offset;
        isAtStop = MathF.Abs(missing) < 1;
        MoveTo(Offset + (isAtStop ? missing : missing * (1 - MathF.Pow(SnapLeftAfterSecond, time))));
        if (!isAtStop || nearest == stop)
            return;
        var before = stop;
        stop = nearest;
        Stopped?.Invoke(stop, before);
    }

    // Scrolls most of the way of a wheel notch within a tenth of a second, and the rest gently.
    private void FollowWheel(float time)
    {
        const float LeftAfterSecond = 1e-9f;
        var step = MathF.Abs(wheelLeft) < 1 ? wheelLeft : wheelLeft * (1 - MathF.Pow(LeftAfterSecond, time));
        wheelLeft -= step;
        MoveTo(Offset + step);
    }

    private void MoveTo(float offset)
    {
        offset = Math.Clamp(float.IsNaN(offset) ? 0 : offset, 0, Range);
        Content.AnchoredPosition = IsVertical
            ? Content.AnchoredPosition with { Y = offset }
            : Content.AnchoredPosition with { X = -offset };
    }

    private float ContentLength()
    {
        var reach = 0f;
        Measure(Content.Entity, Matrix3x2.Identity, ref reach);
        return reach;
    }

    // Finds the end of the content by its elements, because it may reach beyond its own rectangle.
    private void Measure(Entity parent, in Matrix3x2 toContent, ref float reach)
    {
        foreach (var entity in parent.ChildList)   // ChildList is enumerated without allocating
        {
            if (!entity.ActiveSelf || entity.Get<Element>() is not { } child)
                continue;
            var place = entity.Transform.LocalPosition;
            var matrix = Matrix3x2.CreateScale(entity.Transform.LocalScale.X, entity.Transform.LocalScale.Y)
                * Matrix3x2.CreateTranslation(place.X, place.Y) * toContent;
            if (child.Graphic == null || parent == Content.Entity)
            {
                var box = child.Local.Transformed(matrix);
                var low = child.Graphic is Text { IsScrolled: true } text ? box.Top - text.Lines.Height : box.Y;
                reach = MathF.Max(reach, IsVertical ? Content.Local.Top - low : box.Right - Content.Local.X);
            }
            if (child.Graphic == null && child.Mask == null)
                Measure(entity, matrix, ref reach);
        }
    }
}
