using System.Numerics;

namespace Engine.UI;

public enum GridDirection
{
    /// <summary>The cells fill row after row.</summary>
    Right,

    /// <summary>The cells fill column after column, from the top.</summary>
    Down,

    /// <summary>The cells fill column after column, from the bottom.</summary>
    Up,
}

/// <summary>A list of cells of equal size, beside and below each other.</summary>
public sealed class GridLayout : LayoutGroup
{
    private int columns = int.MaxValue;
    private Vector2 cellSize;

    public GridDirection Direction { get; set; }

    public int Columns
    {
        get => columns;
        set
        {
            columns = Math.Max(1, value);
            MarkDirty();
        }
    }

    public Vector2 CellSize
    {
        get => cellSize;
        set
        {
            cellSize = value;
            MarkDirty();
        }
    }

    public Vector2 Gap { get; set; }

    /// <summary>Where the cells are when they don't fill the list; null for the upper left corner.</summary>
    public TextAlign? Align { get; set; }

    /// <summary>The smallest size of a list that grows with its cells, as inside a scroll view; null when the list keeps its size.</summary>
    public Vector2? GrowsFrom { get; set; }

    private protected override void Arrange()
    {
        var count = 0;
        foreach (var child in Entity.ChildList)
            count += child.ActiveSelf ? 1 : 0;
        if (count == 0)
        {
            Element.GrowFromCorner(GrowsFrom ?? Element.Size);
            return;
        }

        var step = cellSize + Gap;
        var room = GrowsFrom ?? Element.Size;
        var isDown = Direction != GridDirection.Right;
        var rows = isDown && columns > 1 ? Math.Max(1, (int)(((room.Y + Gap.Y) / step.Y) + 0.1f)) : count;
        var usedColumns = isDown ? (count + rows - 1) / rows : Math.Min(columns, count);
        var usedRows = isDown ? Math.Min(rows, count) : (count + usedColumns - 1) / usedColumns;
        var used = new Vector2(usedColumns, usedRows) * step - Gap;
        if (GrowsFrom is { } least)
            Element.GrowFromCorner(Vector2.Max(least, used));

        var size = Element.Size;
        var start = Align is { } align ? new Vector2((int)align / 2f * (size.X - used.X), MathF.Max(0, (size.Y - used.Y) / 2)) : Vector2.Zero;
        var i = 0;
        foreach (var child in Entity.ChildList)
        {
            if (!child.ActiveSelf || child.Get<Element>() is not { } cell)
                continue;
            var (column, row) = isDown ? (i / rows, i % rows) : (i % usedColumns, i / usedColumns);
            // An incomplete last row is aligned like the others.
            var missing = isDown || row < usedRows - 1 ? 0 : (usedColumns * usedRows) - count;
            var x = start.X + (column * step.X) + ((int)(Align ?? TextAlign.Left) / 2f * missing * step.X);
            var y = Direction == GridDirection.Up
                ? start.Y + (row * step.Y)
                : size.Y - start.Y - (row * step.Y) - cellSize.Y;
            cell.Place(new Rect(x, y, cellSize.X, cellSize.Y));
            i++;
        }
    }
}
