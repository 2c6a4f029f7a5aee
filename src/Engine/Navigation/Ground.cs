using System.Numerics;
using Engine.Physics;

namespace Engine.Navigation;

/// <summary>The cells of an area on which an agent of a given size can stand. Cells that can be reached from each other share a region.</summary>
internal sealed class Ground
{
    /// <summary>A fifth of a tile, so that the middle of every gap one tile wide is the middle of a cell.</summary>
    public const float CellSize = 0.2f;

    private static readonly Stack<int> edge = [];   // cells still to visit while regions are numbered; shared, because the stack grows large

    private readonly NavigationArea area;
    private readonly short[] regions;   // the region of each cell; 0 where an agent cannot stand
    private Vector2 corner;

    public Ground(NavigationArea area, int obstacles, float radius)
    {
        (this.area, Obstacles, Radius) = (area, obstacles, radius);
        Columns = (int)MathF.Round(area.Size.X / CellSize);
        Rows = (int)MathF.Round(area.Size.Y / CellSize);
        regions = new short[CellCount];
    }

    public int Obstacles { get; }

    public float Radius { get; }

    public int Columns { get; }

    public int Rows { get; }

    public int CellCount => Columns * Rows;

    /// <summary>Changes whenever an obstacle on the ground changes.</summary>
    public int Version { get; private set; } = -1;

    public bool IsFree(int cell) => regions[cell] != 0;

    public bool IsFree(Vector2 place) => CellAt(place) is var cell && cell >= 0 && regions[cell] != 0;

    public bool AreConnected(int first, int second) => regions[first] == regions[second];

    /// <summary>The index of the cell at a place; -1 outside the area.</summary>
    public int CellAt(Vector2 place)
    {
        var inside = (place - corner) / CellSize;
        return inside.X >= 0 && inside.Y >= 0 && inside.X < Columns && inside.Y < Rows
            ? ((int)inside.Y * Columns) + (int)inside.X
            : -1;
    }

    public Vector2 CenterOf(int cell) => corner + (new Vector2((cell % Columns) + 0.5f, (cell / Columns) + 0.5f) * CellSize);

    public Ground Refresh()
    {
        var now = Runtime.Current.Physics.VersionOf(Obstacles);
        if (now == Version && corner == area.Corner)
            return this;
        (Version, corner) = (now, area.Corner);
        Array.Fill(regions, (short)-1);
        var reach = new Vector2(Radius);
        foreach (var collider in Runtime.Current.Physics.Near(corner - reach, corner + area.Size + reach, Obstacles))
        {
            if (collider.IsObstacle)
                Block(collider.WorldShape);
        }
        NameRegions();
        return this;
    }

    /// <summary>
    /// The cell nearest to a place on which the agent can stand, within a distance and, if <paramref name="connectedTo"/> is given, in the region of that
    /// cell; -1 when there is none.
    /// </summary>
    public int FindNearest(Vector2 place, float within, int connectedTo = -1)
    {
        var own = CellAt(place);
        if (own >= 0 && IsFree(own) && (connectedTo < 0 || AreConnected(own, connectedTo)))
            return own;
        var (best, bestDistance) = (-1, within * within);
        var low = (place - new Vector2(within) - corner) / CellSize;
        var high = (place + new Vector2(within) - corner) / CellSize;
        for (var row = Math.Max(0, (int)low.Y); row < Math.Min(Rows, high.Y); row++)
        {
            for (var column = Math.Max(0, (int)low.X); column < Math.Min(Columns, high.X); column++)
            {
                var cell = (row * Columns) + column;
                if (!IsFree(cell) || (connectedTo >= 0 && !AreConnected(cell, connectedTo)))
                    continue;
                var distance = Vector2.DistanceSquared(place, CenterOf(cell));
                if (distance < bestDistance)
                    (best, bestDistance) = (cell, distance);
            }
        }
        return best;
    }

    private void Block(in Shape shape)
    {
        var low = (shape.Low - new Vector2(Radius) - corner) / CellSize;
        var high = (shape.High + new Vector2(Radius) - corner) / CellSize;
        for (var row = Math.Max(0, (int)low.Y); row < Math.Min(Rows, high.Y); row++)
        {
            for (var column = Math.Max(0, (int)low.X); column < Math.Min(Columns, high.X); column++)
            {
                var cell = (row * Columns) + column;
                if (regions[cell] != 0 && shape.GapTo(CenterOf(cell), out _) < Radius)
                    regions[cell] = 0;
            }
        }
    }

    private void NameRegions()
    {
        short region = 0;
        for (var start = 0; start < CellCount; start++)
        {
            if (regions[start] != -1)
                continue;
            region++;
            Take(start, region);
            while (edge.TryPop(out var cell))
            {
                var column = cell % Columns;
                if (column > 0)
                    Take(cell - 1, region);
                if (column < Columns - 1)
                    Take(cell + 1, region);
                if (cell >= Columns)
                    Take(cell - Columns, region);
                if (cell + Columns < CellCount)
                    Take(cell + Columns, region);
            }
        }
    }

    private void Take(int cell, short region)
    {
        if (regions[cell] != -1)
            return;
        regions[cell] = region;
        edge.Push(cell);
    }
}
