using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace Engine.Physics;

/// <summary>
/// Where the solid colliders are. The world is cut into squares, and each lists who reaches into it: so a query costs the same
/// whatever goes on elsewhere. Squares far from each other may share a list, since everybody's box is compared anyway.
/// </summary>
internal sealed class ColliderMap
{
    private const int ListCount = 8192;
    private const int RowDistance = 5063;   // in the golden ratio: rows that are near each other lie far apart, and no collider is in a list twice

    private readonly Square[] squares = new Square[ListCount];
    private readonly Stack<Entry[]> spare = [];
    private Square everywhere;   // those who cover too many squares
    private int[] touching = new int[64];   // of one square
    private int query;

    /// <param name="Collider">who it is</param>
    /// <param name="Sides">its left, its bottom, and the opposites of its right and its top</param>
    /// <param name="Layer">its bit</param>
    private readonly record struct Entry(Collider Collider, Vector4 Sides, int Layer);

    private struct Square
    {
        public Entry[]? Entries;
        public int Count;

        /// <summary>Layers of those inside.</summary>
        public int Layers;

        public readonly Span<Entry> All => Entries.AsSpan(0, Count);
    }

    /// <summary>Adds a collider, or notes where it is now.</summary>
    public void Put(Collider collider)
    {
        var shape = collider.WorldShape;
        var (layer, area) = (collider.Entity.Layer, MapArea.Of(shape.Low, shape.High));
        if (collider.MapPlace != (layer, area))
            Remove(collider);
        var isNew = collider.MapPlace == null;
        collider.MapPlace = (layer, area);
        var entry = new Entry(collider, SidesOf(shape.Low, shape.High), 1 << layer);
        if (area.IsLarge)
        {
            Put(ref everywhere, entry, isNew);
            return;
        }
        for (var y = area.Bottom; y <= area.Top; y++)
        {
            for (var x = area.Left; x <= area.Right; x++)
                Put(ref SquareAt(x, y), entry, isNew);
        }
    }

    public void Remove(Collider collider)
    {
        if (collider.MapPlace is not var (_, area))
            return;
        collider.MapPlace = null;
        if (area.IsLarge)
        {
            Remove(ref everywhere, collider);
            return;
        }
        for (var y = area.Bottom; y <= area.Top; y++)
        {
            for (var x = area.Left; x <= area.Right; x++)
                Remove(ref SquareAt(x, y), collider);
        }
    }

    /// <summary>Adds all colliders on these layers whose box touches the given one.</summary>
    public void Find(Vector2 low, Vector2 high, int layers, List<Collider> found)
    {
        query++;
        var (area, reach) = (MapArea.Of(low, high), SidesOf(high, low));
        Take(everywhere, reach, layers, found);
        if (area.IsLarge)
        {
            foreach (ref readonly var square in squares.AsSpan())
                Take(square, reach, layers, found);
            return;
        }
        for (var y = area.Bottom; y <= area.Top; y++)
        {
            for (var x = area.Left; x <= area.Right; x++)
                Take(SquareAt(x, y), reach, layers, found);
        }
    }

    /// <summary>Whether the box of any collider on these layers touches the given one; also true where it would take long to find out.</summary>
    public bool IsAnybodyIn((Vector2 Low, Vector2 High) box, int layers)
    {
        var (area, reach) = (MapArea.Of(box.Low, box.High), SidesOf(box.High, box.Low));
        if (area.IsLarge || (everywhere.Layers & layers) != 0)
            return true;
        for (var y = area.Bottom; y <= area.Top; y++)
        {
            for (var x = area.Left; x <= area.Right; x++)
            {
                foreach (ref readonly var entry in SquareAt(x, y).All)
                {
                    if (((entry.Layer & layers) != 0) & Vector4.LessThanOrEqualAll(entry.Sides, reach))
                        return true;
                }
            }
        }
        return false;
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
        var reach = SidesOf(high, low);
        // From square to square: each time over the border that the ray reaches first, in shares of its way.
        var (stepX, stepY) = (Math.Sign(end.Left - start.Left), Math.Sign(end.Top - start.Top));
        var border = (new Vector2(start.Left + Math.Max(0, stepX), start.Top + Math.Max(0, stepY)) * MapArea.SquareSize - from) / way;
        var onward = new Vector2(MapArea.SquareSize) / Vector2.Abs(way);
        var (x, y) = (start.Left, start.Top);
        Take(everywhere, reach, layers, found);
        Take(SquareAt(x, y), reach, layers, found);
        while (x != end.Left || y != end.Top)
        {
            if (y == end.Top || (x != end.Left && border.X < border.Y))
                (x, border.X) = (x + stepX, border.X + onward.X);
            else
                (y, border.Y) = (y + stepY, border.Y + onward.Y);
            Take(SquareAt(x, y), reach, layers, found);
        }
    }

    /// <summary>A box touches another if its own sides are no more than those of the other with low and high exchanged.</summary>
    private static Vector4 SidesOf(Vector2 low, Vector2 high) => new(low.X, low.Y, -high.X, -high.Y);

    private ref Square SquareAt(int x, int y) => ref squares[(x + (y * RowDistance)) & (ListCount - 1)];

    private void Take(in Square square, Vector4 reach, int layers, List<Collider> found)
    {
        if ((square.Layers & layers) == 0)
            return;
        // Whose box touches is anybody's guess, and a wrong guess of the processor costs more than the comparison. So it gets nothing to
        // guess: everybody is noted down, and whoever does not touch is written over by the next.
        var all = square.All;
        var count = 0;
        for (var i = 0; i < all.Length; i++)
        {
            ref readonly var entry = ref all[i];
            touching[count] = i;
            count += Unsafe.BitCast<bool, byte>(((entry.Layer & layers) != 0) & Vector4.LessThanOrEqualAll(entry.Sides, reach));
        }
        foreach (var i in touching.AsSpan(0, count))
        {
            var collider = all[i].Collider;
            if (collider.LastQuery == query)
                continue;
            collider.LastQuery = query;
            found.Add(collider);
        }
    }

    private void Put(ref Square square, in Entry entry, bool isNew)
    {
        if (!isNew)
        {
            square.All[IndexOf(square, entry.Collider)] = entry;
            return;
        }
        square.Entries ??= spare.TryPop(out var old) ? old : new Entry[4];
        if (square.Count == square.Entries.Length)
            Array.Resize(ref square.Entries, square.Count * 2);
        if (touching.Length < square.Entries.Length)
            touching = new int[square.Entries.Length];
        square.Entries[square.Count++] = entry;
        square.Layers |= entry.Layer;
    }

    private void Remove(ref Square square, Collider collider)
    {
        var (entries, last) = (square.Entries!, square.Count - 1);
        entries[IndexOf(square, collider)] = entries[last];
        entries[last] = default;
        (square.Count, square.Layers) = (last, 0);
        foreach (ref readonly var entry in square.All)
            square.Layers |= entry.Layer;
        if (last > 0)
            return;
        spare.Push(entries);
        square.Entries = null;
    }

    private static int IndexOf(in Square square, Collider collider)
    {
        var i = 0;
        while (square.Entries![i].Collider != collider)
            i++;
        return i;
    }
}

/// <summary>Squares of the <see cref="ColliderMap"/>, the last included.</summary>
internal readonly record struct MapArea(int Left, int Bottom, int Right, int Top)
{
    public const float SquareSize = 2.5f;

    /// <summary>Whoever covers more squares, across and upwards together, is not worth being listed in each.</summary>
    public const int Most = 200;

    public bool IsLarge => (long)Right - Left + Top - Bottom > Most;

    public static MapArea Of(Vector2 low, Vector2 high)
    {
        var numbers = Vector128.ConvertToInt32(Vector128.Floor(new Vector4(low, high.X, high.Y).AsVector128() / SquareSize));
        return Unsafe.BitCast<Vector128<int>, MapArea>(numbers);
    }
}
