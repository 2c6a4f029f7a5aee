using System.Numerics;

namespace Engine.UI.Layouts;

/// <summary>Sets the place of a line's element, how it follows its parent, and how it arranges its children.</summary>
internal static class LinePlaces
{
    /// <summary>Places the element. Called after its children have been placed at the size for which they were designed.</summary>
    public static void Place(Element element, LayoutLine line, LayoutLine widget)
    {
        if (widget.Pair("pivot", new Vector2(float.NaN)) is { X: not float.NaN } pivot)
            element.Pivot = new Vector2(pivot.X / widget.Size.X, 1 - (pivot.Y / widget.Size.Y));
        (element.AnchorMin, element.AnchorMax) = Anchors(line.Edges);
        (element.HugsWidth, element.HugsHeight) = (line.Size.X == 0, line.Size.Y == 0);
        if (line.Kind is "view" or "widget")
            return;

        var transform = element.Transform;
        var scale = line.Value("scale", 1);
        if (line.Kind == "art")
        {
            transform.LocalScale = new Vector3(line.Has("flip") ? -scale : scale, scale, 1);
            transform.LocalAngle = -line.Value("rot", 0);
        }
        else if (line.Kind is "use" or "group" or "cell" && scale != 1)
        {
            element.ContentScale = scale;
            transform.LocalScale = new Vector3(scale, scale, 1);
        }
        var height = element.Parent?.Height ?? 0;
        element.Place(new Rect(line.Corner.X, height - line.Corner.Y - line.Size.Y, line.Size.X, line.Size.Y));
    }

    public static GridLayout CreateGrid(LayoutLine line, bool grows)
    {
        var direction = line.Key("direction") switch { "down" => GridDirection.Down, "up" => GridDirection.Up, _ => GridDirection.Right };
        return new GridLayout
        {
            Direction = direction,
            Columns = (int)line.Value("columns", direction == GridDirection.Right ? 99 : 1),
            CellSize = CellSizeOf(line),
            Gap = line.Pair("gap", Vector2.Zero),
            Align = line.Has("align") ? AlignOf(line, TextAlign.Left) : null,
            GrowsFrom = grows ? line.Size : null,
        };
    }

    public static LineLayout CreateLine(LayoutLine line) => new()
    {
        IsColumn = line.Has("column"),
        IsInMiddle = line.Has("middle"),
        Gap = line.Value("row", line.Value("column", 0)),
        Align = AlignOf(line, TextAlign.Center),
    };

    public static TextAlign AlignOf(LayoutLine line, TextAlign otherwise) => line.Key("align") switch
    {
        "left" => TextAlign.Left,
        "centre" => TextAlign.Center,
        "right" => TextAlign.Right,
        _ => otherwise,
    };

    /// <summary>How many example cells a list shows: as many as the layout says, or as fill the list.</summary>
    public static int CountExamples(LayoutLine line, LayoutLine cell)
    {
        if (line.Has("count"))
            return (int)line.Value("count", 1);
        var gap = line.Pair("gap", Vector2.Zero);
        var fits = (line.Size + gap) / (line.Pair("cell", cell.Size, 'x') + gap);
        var (across, down) = ((int)MathF.Ceiling(fits.X - 0.1f), (int)MathF.Ceiling(fits.Y - 0.1f));
        return line.Key("direction") is "down" or "up" ? down
            : Math.Min((int)line.Value("columns", 99), across) * (line.Has("columns") ? down : 1);
    }

    private static Vector2 CellSizeOf(LayoutLine line) =>
        line.Pair("cell", line.Children.Count > 0 ? line.Children[0].Size : Vector2.One, 'x');

    private static (Vector2 Min, Vector2 Max) Anchors(Edges edges)
    {
        if (edges == Edges.None)
            return (new Vector2(0, 1), new Vector2(0, 1));
        var (left, right) = Along(edges, Edges.Left, Edges.Right);
        var (bottom, top) = Along(edges, Edges.Bottom, Edges.Top);
        return (new Vector2(left, bottom), new Vector2(right, top));
    }

    private static (float Min, float Max) Along(Edges edges, Edges low, Edges high)
    {
        if (edges.HasFlag(Edges.Fill) || edges.HasFlag(low | high))
            return (0, 1);
        var place = edges.HasFlag(low) ? 0 : edges.HasFlag(high) ? 1 : 0.5f;
        return (place, place);
    }
}
