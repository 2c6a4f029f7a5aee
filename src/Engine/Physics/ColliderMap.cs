using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine.Physics;

/// <summary>
/// Where the solid colliders are. The world is cut into squares, and each lists who reaches into it: so a query costs the same
/// whatever goes on elsewhere.
/// </summary>
internal sealed class ColliderMap
{
    private readonly Dictionary<Place, Square> squares = [];
    private readonly Stack<Entry[]> spare = [];
    private bool isAnyEverywhere;
    private int query;

    private readonly record struct Place(int X, int Y)
    {
        public override int GetHashCode() => X + (Y * 6367);   // neighbours lie side by side
    }

    private readonly record struct Entry(Collider Collider, Vector2 Low, Vector2 High, int Layer);

    private struct Square
    {
        public Entry[] Entries;
        public int Count;

        /// <summary>Layers of those inside.</summary>
        public int Layers;

        public readonly Span<Entry> All => Entries.AsSpan(0, Count);
    }

    /// <summary>Adds a collider, or notes where it is now.</summary>
    public void Put(Collider collider)
    {
        var shape = collider.WorldShape;
        var (layer, area) = (collider.Entity.Layer, MapArea.OfCollider(shape.Low, shape.High));
        if (collider.MapPlace != (layer, area))
            Remove(collider);
        var isNew = collider.MapPlace == null;
        collider.MapPlace = (layer, area);
        isAnyEverywhere |= area == MapArea.Everywhere;
        var entry = new Entry(collider, shape.Low, shape.High, 1 << layer);
        for (var y = area.Bottom; y <= area.Top; y++)
        {
            for (var x = area.Left; x <= area.Right; x++)
            {
                ref var square = ref CollectionsMarshal.GetValueRefOrAddDefault(squares, new Place(x, y), out _);
                if (isNew)
                    Add(ref square, entry);
                else
                    square.All[IndexOf(square, collider)] = entry;
            }
        }
    }

    public void Remove(Collider collider)
    {
        if (collider.MapPlace is not var (_, area))
            return;
        collider.MapPlace = null;
        for (var y = area.Bottom; y <= area.Top; y++)
        {
            for (var x = area.Left; x <= area.Right; x++)
                Remove(new Place(x, y), collider);
        }
    }

    /// <summary>Adds all colliders on these layers whose box touches the given one.</summary>
    public void Find(Vector2 low, Vector2 high, int layers, List<Collider> found)
    {
        query++;
        var area = MapArea.Of(low, high);
        if (area.Count > squares.Count)
        {
            foreach (var square in squares.Values)
                Take(square, low, high, layers, found);
            return;
        }
        TakeEverywhere(low, high, layers, found);
        for (var y = area.Bottom; y <= area.Top; y++)
        {
            for (var x = area.Left; x <= area.Right; x++)
                Take(x, y, low, high, layers, found);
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
        var border = (new Vector2(start.Left + Math.Max(0, stepX), start.Top + Math.Max(0, stepY)) * MapArea.SquareSize - from) / way;
        var onward = new Vector2(MapArea.SquareSize) / Vector2.Abs(way);
        var (x, y) = (start.Left, start.Top);
        TakeEverywhere(low, high, layers, found);
        Take(x, y, low, high, layers, found);
        while (x != end.Left || y != end.Top)
        {
            if (y == end.Top || (x != end.Left && border.X < border.Y))
                (x, border.X) = (x + stepX, border.X + onward.X);
            else
                (y, border.Y) = (y + stepY, border.Y + onward.Y);
            Take(x, y, low, high, layers, found);
        }
    }

    private void TakeEverywhere(Vector2 low, Vector2 high, int layers, List<Collider> found)
    {
        if (isAnyEverywhere)
            Take(MapArea.Everywhere.Left, MapArea.Everywhere.Top, low, high, layers, found);
    }

    private void Take(int x, int y, Vector2 low, Vector2 high, int layers, List<Collider> found)
    {
        ref var square = ref CollectionsMarshal.GetValueRefOrNullRef(squares, new Place(x, y));
        if (!Unsafe.IsNullRef(ref square))
            Take(square, low, high, layers, found);
    }

    private void Take(in Square square, Vector2 low, Vector2 high, int layers, List<Collider> found)
    {
        if ((square.Layers & layers) == 0)
            return;
        foreach (ref readonly var entry in square.All)
        {
            if ((entry.Layer & layers) == 0 || entry.Low.X > high.X || entry.Low.Y > high.Y || entry.High.X < low.X || entry.High.Y < low.Y
                || entry.Collider.LastQuery == query)
                continue;
            entry.Collider.LastQuery = query;
            found.Add(entry.Collider);
        }
    }

    private void Add(ref Square square, in Entry entry)
    {
        square.Entries ??= spare.TryPop(out var old) ? old : new Entry[4];
        if (square.Count == square.Entries.Length)
            Array.Resize(ref square.Entries, square.Count * 2);
        square.Entries[square.Count++] = entry;
        square.Layers |= entry.Layer;
    }

    private void Remove(Place place, Collider collider)
    {
        ref var square = ref CollectionsMarshal.GetValueRefOrNullRef(squares, place);
        var (entries, last) = (square.Entries, square.Count - 1);
        entries[IndexOf(square, collider)] = entries[last];
        entries[last] = default;
        if (last == 0)
        {
            squares.Remove(place);
            spare.Push(entries);
            return;
        }
        (square.Count, square.Layers) = (last, 0);
        foreach (ref readonly var entry in square.All)
            square.Layers |= entry.Layer;
    }

    private static int IndexOf(in Square square, Collider collider)
    {
        var i = 0;
        while (square.Entries[i].Collider != collider)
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
