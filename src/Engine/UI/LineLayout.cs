namespace Engine.UI;

/// <summary>
/// Arranges children in a row or a column. In a row, texts are as wide as their words and get smaller when they don't all fit; empty texts take no room.
/// </summary>
public sealed class LineLayout : LayoutGroup
{
    public bool IsColumn { get; set; }

    /// <summary>Whether the children of a column that has room left are centred instead of being at the top.</summary>
    public bool IsInMiddle { get; set; }

    public float Gap { get; set; }

    public TextAlign Align { get; set; } = TextAlign.Center;

    private protected override void Arrange()
    {
        if (IsColumn)
            ArrangeColumn();
        else
            ArrangeRow();
    }

    private static Element? Shown(Entity child) =>
        child.ActiveSelf && child.Get<Element>() is { } element && element.Graphic is not Text { Content: "" } ? element : null;

    private static float WidthOf(Element element, int smaller)
    {
        if (element.Graphic is Text text)
            return text.WidthAt(MathF.Max(Text.SmallestSize, text.Size - smaller)) + 2;
        if (!element.HugsWidth)
            return element.Width;
        if (element.Layout is LineLayout { IsColumn: false } row)
            return row.WholeWidth(0, out _);
        var widest = 0f;
        foreach (var entity in element.Entity.ChildList)
        {
            if (Shown(entity) is not { } child)
                continue;
            var follows = (child.AnchorMax.X - child.AnchorMin.X) * element.Width;
            widest = MathF.Max(widest, child.HugsWidth || child.Graphic is Text ? WidthOf(child, 0) : child.Width - follows);
        }
        return widest;
    }

    private void ArrangeColumn()
    {
        var top = Element.Height - (IsInMiddle ? MathF.Max(0, Element.Height - WholeHeight()) / 2 : 0);
        foreach (var entity in Entity.ChildList)
        {
            if (Shown(entity) is not { } child)
                continue;
            child.Place(new Rect((Element.Width - child.Width) / 2, top - child.Height, child.Width, child.Height));
            top -= child.Height + Gap;
        }
    }

    private float WholeHeight()
    {
        var whole = -Gap;
        foreach (var entity in Entity.ChildList)
        {
            if (Shown(entity) is { } child)
                whole += child.Height + Gap;
        }
        return whole;
    }

    private void ArrangeRow()
    {
        var smaller = 0;
        var whole = WholeWidth(smaller, out var largest);
        while (whole > Element.Width && largest - smaller > Text.SmallestSize)
            whole = WholeWidth(++smaller, out _);

        var x = (int)Align / 2f * (Element.Width - whole);
        foreach (var entity in Entity.ChildList)
        {
            if (Shown(entity) is not { } child)
                continue;
            var width = WidthOf(child, smaller);
            var height = child.HugsHeight ? Element.Height : child.Height;
            child.Place(new Rect(x, (Element.Height - height) / 2, width, height));
            x += width + Gap;
        }
    }

    private float WholeWidth(int smaller, out float largest)
    {
        var (whole, count) = (0f, 0);
        largest = 0;
        foreach (var entity in Entity.ChildList)
        {
            if (Shown(entity) is not { } child)
                continue;
            whole += WidthOf(child, smaller);
            largest = MathF.Max(largest, (child.Graphic as Text)?.Size ?? 0);
            count++;
        }
        return whole + (Gap * Math.Max(0, count - 1));
    }
}
