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

    private static readonly Group[] nobody = new Group[1];

    private readonly Square[] squares = new Square[ListCount];
    private readonly Stack<Group[]> spare = [];
    private Square everywhere = new() { Groups = nobody };   // those that cover too many squares
    private int query;

    public ColliderMap() => Array.Fill(squares, new Square { Groups = nobody });

    /// <summary>Who reaches into one.</summary>
    private struct Square
    {
        public Group[] Groups;
        public int Count;

        /// <summary>Those that are not empty, and never none: that would be one more thing to guess.</summary>
        public readonly Span<Group> Used => Groups.AsSpan(0, Math.Max(1, (Count + 7) / 8));
    }

    /// <summary>
    /// Eight colliders, or fewer. Whose box touches is anybody's guess, and a wrong guess of the processor costs more than the comparison:
    /// so all eight are compared at once.
    /// </summary>
    private struct Group
    {
        public Eight<Collider?> Colliders;

        private Eight<float> left, bottom, right, top;   // the last two are the opposites of what they are called
        private Eight<int> layer;   // its bit; none where nobody is
        private Eight<int> rank;

        public void Set(int place, Collider collider)
        {
            var shape = collider.ShapeOnMap;
            var sides = SidesOf(shape.Low, shape.High);
            (left[place], bottom[place], right[place], top[place]) = (sides.X, sides.Y, sides.Z, sides.W);
            (layer[place], rank[place], Colliders[place]) = (1 << collider.MapPlace!.Value.Layer, collider.Rank, collider);
        }

        /// <summary>What was noted down counts, as the collider may be changing at this moment.</summary>
        public void Copy(int place, in Group from, int other)
        {
            (left[place], bottom[place], right[place], top[place]) = (from.left[other], from.bottom[other], from.right[other], from.top[other]);
            (layer[place], rank[place], Colliders[place]) = (from.layer[other], from.rank[other], from.Colliders[other]);
        }

        public void Clear(int place) => (layer[place], rank[place], Colliders[place]) = (0, 0, null);

        /// <summary>One bit for each that <see cref="Find"/> looks for.</summary>
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public readonly uint Touching(Vector4 reach, int layers, int after)
        {
            var isIn = Vector256.LessThanOrEqual(All(left), Vector256.Create(reach.X))
                & Vector256.LessThanOrEqual(All(bottom), Vector256.Create(reach.Y))
                & Vector256.LessThanOrEqual(All(right), Vector256.Create(reach.Z))
                & Vector256.LessThanOrEqual(All(top), Vector256.Create(reach.W));
            var isMeant = Vector256.GreaterThan(All(rank), Vector256.Create(after))
                & ~Vector256.Equals(All(layer) & Vector256.Create(layers), Vector256<int>.Zero);
            return (isIn.AsInt32() & isMeant).ExtractMostSignificantBits();
        }

        /// <summary>The bit of one collider.</summary>
        public readonly uint Find(Collider collider) =>
            Vector256.Equals(All(rank) & Vector256.Create(~Collider.Unmoved), Vector256.Create(collider.Serial)).ExtractMostSignificantBits();

        private static Vector256<T> All<T>(in Eight<T> eight) => Unsafe.As<Eight<T>, Vector256<T>>(ref Unsafe.AsRef(in eight));
    }

    [InlineArray(8)]
    private struct Eight<T>
    {
        private T first;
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
        if (area.IsLarge)
        {
            Put(ref everywhere, collider, isNew);
            return;
        }
        for (var y = area.Bottom; y <= area.Top; y++)
        {
            for (var x = area.Left; x <= area.Right; x++)
                Put(ref SquareAt(x, y), collider, isNew);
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

    /// <summary>Adds all colliders on these layers whose box touches the given one, and whose rank is above the given one.</summary>
    public void Find(Vector2 low, Vector2 high, int layers, List<Collider> found, int after = 0)
    {
        query++;
        var (area, reach) = (MapArea.Of(low, high), SidesOf(high, low));
        Take(everywhere, reach, layers, found, after);
        if (area.IsLarge)
        {
            foreach (ref readonly var square in squares.AsSpan())
            {
                if (square.Count > 0)
                    Take(square, reach, layers, found, after);
            }
            return;
        }
        for (var y = area.Bottom; y <= area.Top; y++)
        {
            for (var x = area.Left; x <= area.Right; x++)
                Take(SquareAt(x, y), reach, layers, found, after);
        }
    }

    /// <summary>Whether the box of any collider on these layers touches the given one; also true where it would take long to find out.</summary>
    public bool IsAnybodyIn((Vector2 Low, Vector2 High) box, int layers)
    {
        var (area, reach) = (MapArea.Of(box.Low, box.High), SidesOf(box.High, box.Low));
        if (area.IsLarge || everywhere.Count > 0)
            return true;
        for (var y = area.Bottom; y <= area.Top; y++)
        {
            for (var x = area.Left; x <= area.Right; x++)
            {
                foreach (ref readonly var group in SquareAt(x, y).Used)
                {
                    if (group.Touching(reach, layers, 0) != 0)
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

    private void Take(in Square square, Vector4 reach, int layers, List<Collider> found, int after = 0)
    {
        foreach (ref readonly var group in square.Used)
        {
            for (var touching = group.Touching(reach, layers, after); touching != 0; touching &= touching - 1)
            {
                var collider = group.Colliders[BitOperations.TrailingZeroCount(touching)]!;
                if (collider.LastQuery == query)
                    continue;
                collider.LastQuery = query;
                found.Add(collider);
            }
        }
    }

    private void Put(ref Square square, Collider collider, bool isNew)
    {
        var place = isNew ? square.Count++ : PlaceOf(square, collider);
        if (square.Groups == nobody)
            square.Groups = spare.TryPop(out var old) ? old : new Group[1];
        else if (place == square.Groups.Length * 8)
            Array.Resize(ref square.Groups, square.Groups.Length + 1);
        square.Groups[place / 8].Set(place % 8, collider);
    }

    private void Remove(ref Square square, Collider collider)
    {
        var (groups, place, last) = (square.Groups, PlaceOf(square, collider), --square.Count);
        if (place != last)
            groups[place / 8].Copy(place % 8, groups[last / 8], last % 8);
        groups[last / 8].Clear(last % 8);
        if (last > 0)
            return;
        spare.Push(groups);
        square.Groups = nobody;
    }

    private static int PlaceOf(in Square square, Collider collider)
    {
        for (var i = 0; ; i++)
        {
            var found = square.Groups[i].Find(collider);
            if (found != 0)
                return (i * 8) + BitOperations.TrailingZeroCount(found);
        }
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
