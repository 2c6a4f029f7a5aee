using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine.Physics;

/// <summary>
/// Finds solid colliders by their position. The world is divided into squares, and each has a list of the colliders that reach into it.
/// Distant squares may share a list, since the boxes of all colliders are compared anyway.
/// </summary>
internal sealed class ColliderMap
{
    private const int ListCount = 8192;
    private const int RowDistance = 5063;   // the number of lists times the golden ratio, so that neighbouring rows use distant lists
    private const float Room = 0.1f;   // added around colliders that can be pushed, so that small moves need no update

    private readonly List<Noted>?[] squares = new List<Noted>?[ListCount];
    private List<Noted>? everywhere;   // colliders that cover too many squares to be listed in each
    private int query;

    // The box is stored in the list, so that comparing it does not read the collider.
    private readonly record struct Noted(Collider Collider, MapPlace Place);

    /// <summary>Adds a collider or updates its position.</summary>
    public void Put(Collider collider)
    {
        ref readonly var shape = ref collider.WorldShape;
        var (layer, rank) = (collider.Entity.Layer, collider.Rank);
        if (collider.MapPlace is { } last && last.Layer == layer && last.Rank == rank && last.Holds(shape))
            return;
        Remove(collider);
        var room = new Vector2(rank < Collider.Unmoved ? Room : 0);
        var place = new MapPlace(layer, rank, shape.Low - room, shape.High + room);
        collider.MapPlace = place;
        var area = place.Area;
        if (area.IsLarge)
        {
            (everywhere ??= []).Add(new Noted(collider, place));
            return;
        }
        for (var y = area.Bottom; y <= area.Top; y++)
        {
            for (var x = area.Left; x <= area.Right; x++)
                (SquareAt(x, y) ??= []).Add(new Noted(collider, place));
        }
    }

    public void Remove(Collider collider)
    {
        if (collider.MapPlace is not { } place)
            return;
        collider.MapPlace = null;
        var area = place.Area;
        if (area.IsLarge)
        {
            Remove(everywhere!, collider);
            return;
        }
        for (var y = area.Bottom; y <= area.Top; y++)
        {
            for (var x = area.Left; x <= area.Right; x++)
                Remove(SquareAt(x, y)!, collider);
        }
    }

    /// <summary>Adds all colliders on these layers whose box touches the given one, and whose rank is higher than the given one.</summary>
    public void Find(Vector2 low, Vector2 high, int layers, List<Collider> found, int after = 0)
    {
        query++;
        Take(everywhere, low, high, layers, found, after);
        var area = MapArea.Of(low, high);
        if (area.IsLarge)
        {
            foreach (var square in squares)
                Take(square, low, high, layers, found, after);
            return;
        }
        for (var y = area.Bottom; y <= area.Top; y++)
        {
            for (var x = area.Left; x <= area.Right; x++)
                Take(SquareAt(x, y), low, high, layers, found, after);
        }
    }

    /// <summary>Adds all colliders on these layers that a ray may meet.</summary>
    public void FindAlong(Vector2 from, Vector2 way, int layers, List<Collider> found)
    {
        var (low, high) = (Vector2.Min(from, from + way), Vector2.Max(from, from + way));
        var (start, end) = (MapArea.Of(from, from), MapArea.Of(from + way, from + way));
        if (Math.Abs((double)end.Left - start.Left) + Math.Abs((double)end.Top - start.Top) > MapArea.Most)
        {
            Find(low, high, layers, found);
            return;
        }
        query++;
        // Goes from square to square along the ray: each time across the border that comes first.
        var (stepX, stepY) = (Math.Sign(end.Left - start.Left), Math.Sign(end.Top - start.Top));
        var border = (new Vector2(start.Left + Math.Max(0, stepX), start.Top + Math.Max(0, stepY)) * MapArea.SquareSize - from) / way;
        var onward = new Vector2(MapArea.SquareSize) / Vector2.Abs(way);
        var (x, y) = (start.Left, start.Top);
        Take(everywhere, low, high, layers, found);
        Take(SquareAt(x, y), low, high, layers, found);
        while (x != end.Left || y != end.Top)
        {
            if (y == end.Top || (x != end.Left && border.X < border.Y))
                (x, border.X) = (x + stepX, border.X + onward.X);
            else
                (y, border.Y) = (y + stepY, border.Y + onward.Y);
            Take(SquareAt(x, y), low, high, layers, found);
        }
    }

    private ref List<Noted>? SquareAt(int x, int y) => ref squares[(x + (y * RowDistance)) & (ListCount - 1)];

    private static void Remove(List<Noted> square, Collider collider)
    {
        var place = 0;
        while (square[place].Collider != collider)
            place++;
        square.RemoveAt(place);
    }

    private void Take(List<Noted>? square, Vector2 low, Vector2 high, int layers, List<Collider> found, int after = 0)
    {
        foreach (ref readonly var noted in CollectionsMarshal.AsSpan(square))
        {
            if (noted.Place.Rank <= after || !noted.Place.Touches(low, high, layers) || noted.Collider.LastQuery == query)
                continue;
            noted.Collider.LastQuery = query;
            found.Add(noted.Collider);
        }
    }
}

/// <summary>The position of a collider on the <see cref="ColliderMap"/>: its layer, and a box that it has not left since the last update.</summary>
internal readonly record struct MapPlace(int Layer, int Rank, Vector2 Low, Vector2 High)
{
    public MapArea Area => MapArea.Of(Low, High);

    public bool Holds(in Shape shape) =>
        shape.Low.X >= Low.X && shape.Low.Y >= Low.Y && shape.High.X <= High.X && shape.High.Y <= High.Y;

    public bool Touches(Vector2 low, Vector2 high, int layers) =>
        (layers & (1 << Layer)) != 0 && Low.X <= high.X && Low.Y <= high.Y && High.X >= low.X && High.Y >= low.Y;
}

/// <summary>A range of squares on the <see cref="ColliderMap"/>, including the last ones.</summary>
internal readonly record struct MapArea(int Left, int Bottom, int Right, int Top)
{
    public const float SquareSize = 2.5f;

    /// <summary>The most squares, width plus height, for a collider to be listed in each of them.</summary>
    public const int Most = 200;

    public bool IsLarge => (long)Right - Left + Top - Bottom > Most;

    public static MapArea Of(Vector2 low, Vector2 high) => new(Square(low.X), Square(low.Y), Square(high.X), Square(high.Y));

    private static int Square(float place) => (int)MathF.Floor(place / SquareSize);
}
