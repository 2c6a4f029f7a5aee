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

    private const float Room = 0.1f;   // for those who are pushed about, so that not every small move has to be noted down

    private readonly ushort[] squares = new ushort[ListCount];   // the first group of each; all where nobody is share the empty group 0
    private Group[] groups = new Group[64];
    private int groupCount = 1;
    private ushort spare;   // the first of those that are left over
    private ushort everywhere;   // those that cover too many squares
    private int query;

    /// <summary>
    /// Eight colliders, or fewer in the last group of a square. Whose box touches is anybody's guess, and a wrong guess of the processor
    /// costs more than the comparison: so all eight are compared at once. All groups lie side by side, so that the way to one is short.
    /// </summary>
    private struct Group
    {
        public ushort Next;   // 0 after the last
        public ushort Count;

        private Eight<float> left, bottom, right, top;   // the last two are the opposites of what they are called
        private Eight<int> layer;   // its bit; none where nobody is
        private Eight<int> rank;

        public Eight<Collider?> Colliders;

        public void Set(int place, Collider collider)
        {
            var (layerThere, rankThere, low, high) = collider.MapPlace!.Value;
            var sides = SidesOf(low, high);
            (left[place], bottom[place], right[place], top[place]) = (sides.X, sides.Y, sides.Z, sides.W);
            (layer[place], rank[place], Colliders[place]) = (1 << layerThere, rankThere, collider);
        }

        /// <summary>What was noted down counts, as the collider may be changing at this moment.</summary>
        public void Copy(int place, in Group from, int other)
        {
            (left[place], bottom[place], right[place], top[place]) = (from.left[other], from.bottom[other], from.right[other], from.top[other]);
            (layer[place], rank[place], Colliders[place]) = (from.layer[other], from.rank[other], from.Colliders[other]);
        }

        public void Clear(int place) => (layer[place], rank[place], Colliders[place]) = (0, 0, null);

        /// <summary>One bit for each on these layers whose box touches the given one.</summary>
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public readonly uint Touching(Vector4 reach, int layers)
        {
            var isIn = Vector256.LessThanOrEqual(All(left), Vector256.Create(reach.X))
                & Vector256.LessThanOrEqual(All(bottom), Vector256.Create(reach.Y))
                & Vector256.LessThanOrEqual(All(right), Vector256.Create(reach.Z))
                & Vector256.LessThanOrEqual(All(top), Vector256.Create(reach.W));
            var isMeant = ~Vector256.Equals(All(layer) & Vector256.Create(layers), Vector256<int>.Zero);
            return (isIn.AsInt32() & isMeant).ExtractMostSignificantBits();
        }

        /// <summary>One bit for each of a higher rank.</summary>
        public readonly uint Above(int other) => Vector256.GreaterThan(All(rank), Vector256.Create(other)).ExtractMostSignificantBits();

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

    /// <summary>
    /// Who stands at a place that a query has found, as long as nothing has changed here. Lists of the colliders themselves would each time
    /// cost the bookkeeping of the garbage collector.
    /// </summary>
    public Collider this[int place] => groups[place >> 3].Colliders[place & 7]!;

    /// <summary>Adds a collider, or notes where it is now.</summary>
    public void Put(Collider collider)
    {
        ref readonly var shape = ref collider.WorldShape;
        var (layer, rank) = (collider.Entity.Layer, collider.Rank);
        var before = collider.MapPlace;
        if (before is { } last && last.Layer == layer && last.Rank == rank && last.Holds(shape))
            return;
        var room = new Vector2(rank < Collider.Unmoved ? Room : 0);
        var place = new MapPlace(layer, rank, shape.Low - room, shape.High + room);
        var area = place.Area;
        if (before?.Area != area)
            Remove(collider);
        var isNew = collider.MapPlace == null;
        collider.MapPlace = place;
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
        if (collider.MapPlace is not { } place)
            return;
        var area = place.Area;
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

    /// <summary>Adds the places of all colliders on these layers whose box touches the given one, and whose rank is above the given one.</summary>
    public void Find(Vector2 low, Vector2 high, int layers, List<int> found, int after = 0)
    {
        query++;
        var (area, reach) = (MapArea.Of(low, high), SidesOf(high, low));
        Take(everywhere, reach, layers, found, after);
        if (area.IsLarge)
        {
            foreach (var square in squares)
            {
                if (square != 0)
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
        if (area.IsLarge || everywhere != 0)
            return true;
        for (var y = area.Bottom; y <= area.Top; y++)
        {
            for (var x = area.Left; x <= area.Right; x++)
            {
                var next = SquareAt(x, y);
                do
                {
                    ref readonly var group = ref groups[next];
                    if (group.Touching(reach, layers) != 0)
                        return true;
                    next = group.Next;
                }
                while (next != 0);
            }
        }
        return false;
    }

    /// <summary>Adds the places of all colliders on these layers that a ray may meet.</summary>
    public void FindAlong(Vector2 from, Vector2 way, int layers, List<int> found)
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

    private ref ushort SquareAt(int x, int y) => ref squares[(x + (y * RowDistance)) & (ListCount - 1)];

    private void Take(ushort square, Vector4 reach, int layers, List<int> found, int after = 0)
    {
        do   // never none: that would be one more thing to guess
        {
            ref readonly var group = ref groups[square];
            for (var touching = group.Touching(reach, layers) & group.Above(after); touching != 0; touching &= touching - 1)
            {
                var place = BitOperations.TrailingZeroCount(touching);
                var collider = group.Colliders[place]!;
                if (collider.LastQuery == query)
                    continue;
                collider.LastQuery = query;
                found.Add((square << 3) | place);
            }
            square = group.Next;
        }
        while (square != 0);
    }

    private void Put(ref ushort square, Collider collider, bool isNew)
    {
        if (!isNew)
        {
            var (group, place) = PlaceOf(square, collider);
            groups[group].Set(place, collider);
            return;
        }
        var last = LastOf(ref square);
        if (last == 0 || groups[last].Count == 8)
        {
            var added = AddGroup();   // first, since all groups may have to move for it
            (last == 0 ? ref square : ref groups[last].Next) = added;
            last = added;
        }
        groups[last].Set(groups[last].Count++, collider);
    }

    private void Remove(ref ushort square, Collider collider)
    {
        var (group, place) = PlaceOf(square, collider);
        ref var last = ref LastOf(ref square);
        var lastPlace = --groups[last].Count;
        if ((group, place) != (last, lastPlace))
            groups[group].Copy(place, groups[last], lastPlace);
        groups[last].Clear(lastPlace);
        if (lastPlace > 0)
            return;
        (groups[last].Next, spare, last) = (spare, last, 0);
    }

    private ushort AddGroup()
    {
        if (spare == 0)
        {
            if (groupCount == groups.Length)
                Array.Resize(ref groups, groupCount * 2);
            return checked((ushort)groupCount++);
        }
        var added = spare;
        (spare, groups[added].Next) = (groups[added].Next, 0);
        return added;
    }

    /// <summary>Where the number of the last group of a square stands.</summary>
    private ref ushort LastOf(ref ushort square)
    {
        ref var last = ref square;
        while (groups[last].Next != 0)
            last = ref groups[last].Next;
        return ref last;
    }

    private (int Group, int Place) PlaceOf(ushort square, Collider collider)
    {
        for (; ; square = groups[square].Next)
        {
            var found = groups[square].Find(collider);
            if (found != 0)
                return (square, BitOperations.TrailingZeroCount(found));
        }
    }
}

/// <summary>What the <see cref="ColliderMap"/> has noted down of a collider: its layer, and a box that it has not left since.</summary>
internal readonly record struct MapPlace(int Layer, int Rank, Vector2 Low, Vector2 High)
{
    public MapArea Area => MapArea.Of(Low, High);

    public bool Holds(in Shape shape) =>
        shape.Low.X >= Low.X && shape.Low.Y >= Low.Y && shape.High.X <= High.X && shape.High.Y <= High.Y;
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
        var numbers = Vector128.ConvertToInt32(Vector128.Floor(new Vector4(low, high.X, high.Y).AsVector128() * (1 / SquareSize)));
        return Unsafe.BitCast<Vector128<int>, MapArea>(numbers);
    }
}
