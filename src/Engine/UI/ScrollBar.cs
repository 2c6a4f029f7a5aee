namespace Engine.UI;

/// <summary>
/// The track beside a scrolling list. Its first child is the thumb, which shows the position and can be dragged. The bar is hidden when
/// there is nothing to scroll.
/// </summary>
public sealed class ScrollBar : Component, IPointerDown, IPointerDrag, IPressArea
{
    private const float LeastThumb = 40;

    private Element? track;
    private Element? thumb;
    private ScrollView? scroll;
    private float margin;

    protected internal override FrameGroup FrameGroup => FrameGroup.Views;

    public void OnPointerDown(in PointerEvent pointer) => Follow(pointer);

    public void OnPointerDrag(in PointerEvent pointer) => Follow(pointer);

    protected internal override void OnEnabled()
    {
        track = Entity.GetOrAdd<Element>();
        if (thumb == null && Entity.Children.Count > 0 && Entity.Children[0].Get<Element>() is { } child)
            (thumb, margin) = (child, track.Local.Top - (child.Transform.LocalPosition.Y + child.Local.Top));
        for (var above = Entity.Parent; above != null && scroll == null; above = above.Parent)
            scroll = above.GetInChildren<ScrollView>();
    }

    protected internal override void OnAfterFrame(float frameTime)
    {
        if (!scroll.Exists() || thumb == null)
            return;
        var range = scroll!.Range;
        thumb.Entity.SetActive(range > 0);
        if (range <= 0)
            return;
        var window = scroll.IsVertical ? scroll.Viewport.Height : scroll.Viewport.Width;
        var room = track!.Height - (2 * margin);
        thumb.Height = MathF.Max(LeastThumb, room * window / (window + range));
        var top = track.Local.Top - margin - ((room - thumb.Height) * scroll.Offset / range);
        thumb.Transform.LocalPosition = thumb.Transform.LocalPosition with { Y = top - thumb.Local.Top };
    }

    private void Follow(in PointerEvent pointer)
    {
        if (!scroll.Exists() || thumb == null || !track!.TryToLocal(pointer.Position, out var local))
            return;
        var room = track.Height - (2 * margin) - thumb.Height;
        if (room > 0)
            scroll!.Offset = scroll.Range * (track.Local.Top - margin - (thumb.Height / 2) - local.Y) / room;
    }
}
