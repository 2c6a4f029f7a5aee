using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine.Physics;

/// <summary>
/// Where the solid colliders are. The world is cut into squares, for each layer apart, and each square lists who reaches into
/// it: so a query costs the same whatever goes on elsewhere.
/// </summary>
internal sealed class ColliderMap
{
    private readonly Dictionary<Square, List<Entry>> squares = [];
    private readonly Stack<List<Entry>> spare = [];
    private int layersInUse, layersEverywhere;
    private int query;

    private readonly record struct Square(int Layer, int X, int Y)
    {
        public override int GetHashCode() => (X * 73856093) ^ (Y * 19349663) ^ Layer;
    }

    private readonly record struct Entry(Collider Collider, Vector2 Low, Vector2 High);

    /// <summary>Adds a collider, or notes where it is now.</summary>
    public void Put(Collider collider)
    {
        var shape = collider.WorldShape;
        var (layer, area) = (collider.Entity.Layer, MapArea.OfCollider(shape.Low, shape.High));
        if (collider.MapPlace != (layer, area))
            Remove(collider);
        var isNew = collider.MapPlace == null;
        collider.MapPlace = (layer, area);
        layersInUse |= 1 << layer;
        if (area == MapArea.Everywhere)
            layersEverywhere |= 1 << layer;
        var entry = new Entry(collider, shape.Low, shape.High);
        for (var y = area.Bottom; y <= area.Top; y++)
        {
            for (var x = area.Left; x <= area.Right; x++)
            {
                var entries = ListOf(new Square(layer, x, y));
                if (isNew)
                    entries.Add(entry);
                else
                    entries[IndexOf(entries, collider)] = entry;
            }
        }
    }

    public void Remove(Collider collider)
    {
        if (collider.MapPlace is not var (layer, area))
            return;
        collider.MapPlace = null;
        for (var y = area.Bottom; y <= area.Top; y++)
        {
            for (var x = area.Left; x <= area.Right; x++)
            {
                var square = new Square(layer, x, y);
                var entries = squares[square];
                entries.RemoveAt(IndexOf(entries, collider));
                if (entries.Count > 0)
                    continue;
                squares.Remove(square);
                spare.Push(entries);
            }
        }
    }

    /// <summary>Adds all colliders on these layers whose box touches the given one.</summary>
    public void Find(Vector2 low, Vector2 high, int layers, List<Collider> found)
    {
        query++;
        var area = MapArea.Of(low, high);
        if (area.Count > squares.Count)
        {
            foreach (var (square, entries) in squares)
            {
                if ((layers & (1 << square.Layer)) != 0)
                    Take(entries, low, high, found);
            }
            return;
        }
        for (var rest = layers & layersInUse; rest != 0; rest &= rest - 1)
        {
            var layer = BitOperations.TrailingZeroCount(rest);
            TakeEverywhere(layer, low, high, found);
            for (var y = area.Bottom; y <= area.Top; y++)
            {
                for (var x = area.Left; x <= area.Right; x++)
                    Take(layer, x, y, low, high, found);
            }
        }
    }

    /// <summary>Adds all colliders on these layers that a ray may meet.</summary>
    public void FindAlong(Vector2 from, Vector2 way, int layers, List<Collider> found)
    {
        var (low, high) = (Vector2.Min(from, from + way), Vector2.Max(from, from + way));
        var (start, end) = (MapArea.Of(from, from), MapArea.Of(from + way, from + way));
        if (Math.Abs((double)end.Left - start.Left) + Math.Abs((double)end.Top - start.Top) > squares.Count)
        {
            Find(low, high, layers, found);
            return;
        }
        query++;
        // From square to square: each time over the border that the ray reaches first, in shares of its way.
        var (stepX, stepY) = (Math.Sign(end.Left - start.Left), Math.Sign(end.Top - start.Top));
        var borders = (new Vector2(start.Left + Math.Max(0, stepX), start.Top + Math.Max(0, stepY)) * MapArea.SquareSize - from) / way;
        var onward = new Vector2(MapArea.SquareSize) / Vector2.Abs(way);
        for (var rest = layers & layersInUse; rest != 0; rest &= rest - 1)
        {
            var layer = BitOperations.TrailingZeroCount(rest);
            TakeEverywhere(layer, low, high, found);
            var (x, y, border) = (start.Left, start.Top, borders);
            Take(layer, x, y, low, high, found);
            while (x != end.Left || y != end.Top)
            {
                if (y == end.Top || (x != end.Left && border.X < border.Y))
                    (x, border.X) = (x + stepX, border.X + onward.X);
                else
                    (y, border.Y) = (y + stepY, border.Y + onward.Y);
                Take(layer, x, y, low, high, found);
            }
        }
    }

    private void TakeEverywhere(int layer, Vector2 low, Vector2 high, List<Collider> found)
    {
        if ((layersEverywhere & (1 << layer)) != 0)
            Take(layer, MapArea.Everywhere.Left, MapArea.Everywhere.Top, low, high, found);
    }

    private void Take(int layer, int x, int y, Vector2 low, Vector2 high, List<Collider> found)
    {
        if (squares.TryGetValue(new Square(layer, x, y), out var entries))
            Take(entries, low, high, found);
    }

    private void Take(List<Entry> entries, Vector2 low, Vector2 high, List<Collider> found)
    {
        foreach (ref readonly var entry in CollectionsMarshal.AsSpan(entries))
        {
            if (entry.Low.X > high.X || entry.Low.Y > high.Y || entry.High.X < low.X || entry.High.Y < low.Y || entry.Collider.LastQuery == query)
                continue;
            entry.Collider.LastQuery = query;
            found.Add(entry.Collider);
        }
    }

    private List<Entry> ListOf(Square square)
    {
        ref var entries = ref CollectionsMarshal.GetValueRefOrAddDefault(squares, square, out _);
        return entries ??= spare.TryPop(out var old) ? old : [];
    }

    private static int IndexOf(List<Entry> entries, Collider collider)
    {
        var i = 0;
        while (entries[i].Collider != collider)
            i++;
        return i;
    }
}

/// <summary>Squares of the <see cref="ColliderMap"/>, the last included.</summary>
internal readonly record struct MapArea(int Left, int Bottom, int Right, int Top)
{
    public const float SquareSize = 2;

    /// <summary>A square of its own for those who cover too many others. Every query looks into it.</summary>
    public static readonly MapArea Everywhere = new(int.MinValue, int.MinValue, int.MinValue, int.MinValue);

    private const int Most = 1000;

    public double Count => (1.0 + Right - Left) * (1.0 + Top - Bottom);

    public static MapArea Of(Vector2 low, Vector2 high) => new(Number(low.X), Number(low.Y), Number(high.X), Number(high.Y));

    public static MapArea OfCollider(Vector2 low, Vector2 high) => Of(low, high) is { Count: <= Most } area ? area : Everywhere;

    private static int Number(float place) => (int)MathF.Floor(place / SquareSize);
}
