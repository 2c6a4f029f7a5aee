using System.Numerics;

namespace Engine.Navigation;

/// <summary>
/// Finds short paths over a ground and straightens them. They lead around standing agents where there is room. One finder serves all
/// agents; it allocates only until it has seen the largest ground.
/// </summary>
internal sealed class PathFinder
{
    private const float Diagonal = 1.41421356f;
    private const float CrowdCost = 8;

    private readonly PriorityQueue<int, float> open = new();
    private readonly List<int> cells = [];
    private float[] costs = [];
    private int[] parents = [];
    private int[] seen = [];    // the last search that has reached the cell
    private int[] done = [];    // the last search that has finished the cell
    private int[] crowd = [];   // for each cell, the number of the last search in which an agent stood on it
    private int search;

    private Ground ground = null!;

    /// <summary>Begins a search. Standing agents are added before <see cref="Find"/>.</summary>
    public void Begin(Ground searched)
    {
        ground = searched;
        search++;
        if (costs.Length >= ground.CellCount)
            return;
        (costs, parents) = (new float[ground.CellCount], new int[ground.CellCount]);
        (seen, done, crowd) = (new int[ground.CellCount], new int[ground.CellCount], new int[ground.CellCount]);
    }

    public void AddStanding(Vector2 place, float radius)
    {
        for (var y = -radius; y <= radius; y += Ground.CellSize)
        {
            for (var x = -radius; x <= radius; x += Ground.CellSize)
            {
                if ((x * x) + (y * y) <= radius * radius && ground.CellAt(place + new Vector2(x, y)) is >= 0 and var cell)
                    crowd[cell] = search;
            }
        }
    }

    /// <summary>Finds the corners of the path without its start. An agent must be able to stand on both cells and to get from one to the other.</summary>
    public void Find(int from, int to, List<Vector2> corners)
    {
        corners.Clear();
        cells.Clear();
        if (!Sees(from, to))
            Search(from, to);
        else
            cells.Add(to);
        // From each corner, the next one is the farthest cell of the path that can be seen from it.
        var anchor = from;
        for (var i = 0; i < cells.Count; i++)
        {
            if (i + 1 < cells.Count && Sees(anchor, cells[i + 1]))
                continue;
            anchor = cells[i];
            corners.Add(ground.CenterOf(anchor));
        }
    }

    /// <summary>Like the method below, but standing agents also block the view unless one of the two cells lies among them.</summary>
    private bool Sees(int from, int to) =>
        Walk(ground, from, to, crowd[from] == search || crowd[to] == search ? null : crowd, search);

    /// <summary>Whether a straight line from one cell to the other crosses only cells on which the agent can stand.</summary>
    public static bool Sees(Ground ground, int from, int to) => Walk(ground, from, to, null, 0);

    /// <summary>Whether all cells that a straight line between the middles of two cells touches are free. With a crowd, those where agents stand are not.</summary>
    private static bool Walk(Ground ground, int from, int to, int[]? crowd, int search)
    {
        var columns = ground.Columns;
        var (x, y) = (from % columns, from / columns);
        var (wide, high) = (Math.Abs((to % columns) - x), Math.Abs((to / columns) - y));
        var (stepX, stepY) = (to % columns > x ? 1 : -1, to / columns > y ? 1 : -1);
        var error = wide - high;
        for (var left = wide + high; left >= 0; left--)
        {
            var cell = (y * columns) + x;
            if (!ground.IsFree(cell) || (crowd != null && crowd[cell] == search))
                return false;
            if (error > 0)
                (x, error) = (x + stepX, error - (2 * high));
            else if (error < 0)
                (y, error) = (y + stepY, error + (2 * wide));
            else if (left > 0)
            {
                // The line passes exactly through a corner: both cells beside it must be free.
                if (!ground.IsFree(cell + stepX) || !ground.IsFree(cell + (stepY * columns)))
                    return false;
                (x, y, error, left) = (x + stepX, y + stepY, error + (2 * (wide - high)), left - 1);
            }
        }
        return true;
    }

    private void Search(int from, int to)
    {
        open.Clear();
        (costs[from], parents[from], seen[from]) = (0, -1, search);
        open.Enqueue(from, 0);
        while (open.TryDequeue(out var cell, out _) && cell != to)
        {
            if (done[cell] == search)
                continue;
            done[cell] = search;
            var (column, row) = (cell % ground.Columns, cell / ground.Columns);
            var left = column > 0 && Try(cell, cell - 1, 1, to);
            var right = column < ground.Columns - 1 && Try(cell, cell + 1, 1, to);
            var below = row > 0 && Try(cell, cell - ground.Columns, 1, to);
            var above = row < ground.Rows - 1 && Try(cell, cell + ground.Columns, 1, to);
            if (left && below)
                Try(cell, cell - 1 - ground.Columns, Diagonal, to);
            if (right && below)
                Try(cell, cell + 1 - ground.Columns, Diagonal, to);
            if (left && above)
                Try(cell, cell - 1 + ground.Columns, Diagonal, to);
            if (right && above)
                Try(cell, cell + 1 + ground.Columns, Diagonal, to);
        }
        for (var cell = to; cell != from && cell >= 0; cell = parents[cell])
            cells.Add(cell);
        cells.Reverse();
    }

    /// <summary>Adds a cell to the search; false when the agent cannot stand on it.</summary>
    private bool Try(int from, int cell, float length, int to)
    {
        if (!ground.IsFree(cell))
            return false;
        var cost = costs[from] + (crowd[cell] == search ? length * CrowdCost : length);
        if (seen[cell] == search && cost >= costs[cell])
            return true;
        (costs[cell], parents[cell], seen[cell]) = (cost, from, search);
        var wide = Math.Abs((to % ground.Columns) - (cell % ground.Columns));
        var high = Math.Abs((to / ground.Columns) - (cell / ground.Columns));
        open.Enqueue(cell, cost + Math.Max(wide, high) + ((Diagonal - 1) * Math.Min(wide, high)));
        return true;
    }
}
