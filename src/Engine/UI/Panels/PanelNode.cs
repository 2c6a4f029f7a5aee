using System.Numerics;
using Engine.UI.Texts;

namespace Engine.UI.Panels;

internal enum PanelNodeKind
{
    Control,
    Row,
    Column,
    Scroll,
    Space,
}

/// <summary>One control or group of a panel, with its place. y points down, as everywhere in panels.</summary>
internal sealed class PanelNode(PanelNodeKind kind)
{
    private const float Gap = 4;

    public PanelNodeKind Kind => kind;

    public string Text { get; init; } = "";

    public PanelStyle Style { get; init; } = PanelStyle.Label;

    /// <summary>The size that the panel asks for; 0 for as much as the content needs.</summary>
    public Vector2 Wanted { get; init; }

    /// <summary>Whether the node takes all room that is left.</summary>
    public bool Stretches { get; init; }

    /// <summary>The number of the control within its panel, by which the next frame recognises it; -1 for nodes that only show something.</summary>
    public int Id { get; init; } = -1;

    public bool IsField { get; init; }

    public bool IsEnabled { get; init; } = true;

    public Color Tint { get; init; } = Color.White;

    /// <summary>How far the content of a scrolled group is moved.</summary>
    public Vector2 Offset { get; init; }

    public List<PanelNode> Children { get; } = [];

    public Rect Place { get; private set; }

    public Vector2 Content { get; private set; }

    public void Arrange(Rect place)
    {
        Place = place;
        switch (kind)
        {
            case PanelNodeKind.Row:
                ArrangeRow(place);
                break;
            case PanelNodeKind.Column:
                ArrangeColumn(place);
                break;
            case PanelNodeKind.Scroll:
                Content = Vector2.Max(place.Size, Sum(place.Width, isRow: false));
                var offset = Vector2.Min(Offset, Content - place.Size);
                ArrangeColumn(new Rect(place.X - offset.X, place.Y - offset.Y, Content.X, Content.Y));
                break;
        }
    }

    /// <summary>Whether a press at this point belongs to the panel and not to the game.</summary>
    public bool Holds(Vector2 point) =>
        (Place.Contains(point) && (Style.Background.A > 0 || Id >= 0)) || Children.Exists(child => child.Holds(point));

    /// <summary>The innermost control or scrolled group at a point.</summary>
    public PanelNode? FindAt(Vector2 point, bool isScroll)
    {
        if (!Place.Contains(point) && kind != PanelNodeKind.Row && kind != PanelNodeKind.Column)
            return null;
        for (var i = Children.Count - 1; i >= 0; i--)
        {
            if (Children[i].FindAt(point, isScroll) is { } found)
                return found;
        }
        return Id >= 0 && IsEnabled && isScroll == (kind == PanelNodeKind.Scroll) ? this : null;
    }

    /// <summary>The node that shows this text; null when there is none or it is scrolled out of sight.</summary>
    public PanelNode? Find(string text) => Text == text ? this
        : Children.Select(child => child.Find(text)).FirstOrDefault(found => found != null && (kind != PanelNodeKind.Scroll || Place.Contains(found.Place.Center)));

    // The size that the node needs at this width. A scrolled group needs only a little height, because its content can be scrolled.
    private Vector2 Needs(float width) =>
        kind == PanelNodeKind.Scroll ? new Vector2(0, Wanted.Y > 0 ? Wanted.Y : 40) : Measure(width);

    private Vector2 Measure(float width)
    {
        var size = kind switch
        {
            PanelNodeKind.Control => MeasureText(width),
            PanelNodeKind.Row => Sum(width, isRow: true),
            PanelNodeKind.Space => Vector2.Zero,
            _ => Sum(width, isRow: false),
        };
        return new Vector2(Wanted.X > 0 ? Wanted.X : size.X, Wanted.Y > 0 ? Wanted.Y : size.Y);
    }

    private Vector2 MeasureText(float width)
    {
        var padding = 2 * Style.Padding;
        var words = new MarkedText(Text, !Style.HasTags);
        var own = Text.Contains('\n', StringComparison.Ordinal) ? width - padding : words.Measure(Style.FontSize, Style.IsBold);
        var inner = Style.Wraps ? MathF.Min(own, width - padding) : own;
        return new Vector2(inner + padding, Style.Height > 0 ? Style.Height : (LineCount(width - padding) * Style.FontSize * 1.3f) + padding);
    }

    private int LineCount(float width)
    {
        var lines = new List<TextLine>();
        TextBreaker.Break(new MarkedText(Text, !Style.HasTags), Style.FontSize, Style.IsBold, Style.Wraps ? width : float.PositiveInfinity, lines);
        return lines.Count;
    }

    private Vector2 Sum(float width, bool isRow)
    {
        var size = Vector2.Zero;
        foreach (var child in Children)
        {
            var own = child.Needs(width);
            size = isRow
                ? new Vector2(size.X + own.X + Gap, MathF.Max(size.Y, own.Y))
                : new Vector2(MathF.Max(size.X, own.X), size.Y + own.Y + Gap);
        }
        return Children.Count == 0 ? size : size - (isRow ? new Vector2(Gap, 0) : new Vector2(0, Gap));
    }

    private void ArrangeRow(Rect place)
    {
        var sizes = Children.ConvertAll(child => child.Needs(place.Width));
        var free = MathF.Max(0, place.Width - sizes.Sum(size => size.X) - (Gap * (Children.Count - 1)));
        var takers = Children.Exists(child => child.Kind == PanelNodeKind.Space && child.Stretches)
            ? Children.FindAll(child => child.Kind == PanelNodeKind.Space && child.Stretches)
            : Children.FindAll(child => child.Stretches && child.Wanted.X == 0);
        var x = place.X;
        for (var i = 0; i < Children.Count; i++)
        {
            var width = sizes[i].X + (takers.Contains(Children[i]) ? free / takers.Count : 0);
            Children[i].Arrange(new Rect(x, place.Y, width, Children[i].Wanted.Y > 0 ? sizes[i].Y : place.Height));
            x += width + Gap;
        }
    }

    private void ArrangeColumn(Rect place)
    {
        var sizes = Children.ConvertAll(child => child.Needs(place.Width));
        var free = MathF.Max(0, place.Height - sizes.Sum(size => size.Y) - (Gap * (Children.Count - 1)));
        var takers = Children.FindAll(child => (child.Kind == PanelNodeKind.Space && child.Stretches) || (child.Kind == PanelNodeKind.Scroll && child.Wanted.Y == 0));
        var y = place.Y;
        for (var i = 0; i < Children.Count; i++)
        {
            var height = sizes[i].Y + (takers.Contains(Children[i]) ? free / takers.Count : 0);
            Children[i].Arrange(new Rect(place.X, y, Children[i].Wanted.X > 0 ? sizes[i].X : place.Width, height));
            y += height + Gap;
        }
    }
}
