namespace Engine.Drawing;

/// <summary>All live renderers in drawing order. The order hardly changes from frame to frame.</summary>
internal sealed class DrawingList
{
    private Entry[] entries = new Entry[256];
    private int count;

    public int Count => count;

    /// <summary>The renderer at this index of the drawing order. Valid only right after sorting.</summary>
    public Renderer this[int index] => entries[index].Renderer!;

    public void Add(Renderer renderer)
    {
        if (count == entries.Length)
        {
            CloseHoles();   // sorting closes the holes of removed renderers too, but only runs when something is painted
            if (count > entries.Length / 2)
                Array.Resize(ref entries, entries.Length * 2);
        }
        renderer.Place = count;
        entries[count++] = new Entry { Renderer = renderer, Key = ulong.MaxValue };
    }

    // Leaves a hole, which the next sorting closes, so that many renderers can be removed at once.
    public void Remove(Renderer renderer) => entries[renderer.Place].Renderer = null;

    public void Sort()
    {
        CloseHoles();
        for (var i = 0; i < count; i++)
            entries[i] = KeyOf(entries[i].Renderer!);

        var moves = 0;
        for (var i = 1; i < count; i++)
        {
            if (!entries[i].IsBefore(entries[i - 1]))
                continue;
            var entry = entries[i];
            var place = i;
            for (; place > 0 && entry.IsBefore(entries[place - 1]); place--)
                entries[place] = entries[place - 1];
            entries[place] = entry;
            moves += i - place;
            if (moves > 16 * count)
            {
                Array.Sort(entries, 0, count, Entry.Comparer);
                break;
            }
        }
        for (var i = 0; i < count; i++)
            entries[i].Renderer!.Place = i;
    }

    private void CloseHoles()
    {
        var kept = 0;
        for (var i = 0; i < count; i++)
        {
            if (entries[i].Renderer is not { } renderer)
                continue;
            renderer.Place = kept;
            entries[kept++] = entries[i];
        }
        Array.Clear(entries, kept, count - kept);
        count = kept;
    }

    private static Entry KeyOf(Renderer renderer)
    {
        SortingGroup? outer = null, inner = null;
        for (var entity = renderer.Entity; entity != null; entity = entity.Parent)
        {
            if (entity.SortingGroup is { } group)
                (inner, outer) = (outer, group);
        }
        renderer.Group = outer;
        var (layer, order) = outer == null ? (renderer.Layer, renderer.Order) : (outer.Layer, outer.Order);
        // Things higher up are further away and are drawn first. Effects and everything above them keep the order in which they were added.
        var far = layer >= SortingLayer.Effect ? 0 : Sortable(-renderer.SortingPlace.Y);
        return new Entry
        {
            Renderer = renderer,
            Key = ((ulong)layer << 48) | ((ulong)(ushort)(Math.Clamp(order, short.MinValue, short.MaxValue) - short.MinValue) << 32) | far,
            Group = outer?.Sequence ?? renderer.Sequence,
            InnerOrder = outer == null ? 0 : inner?.Order ?? renderer.Order,
            Sequence = inner == null ? renderer.Sequence : (inner.Sequence << 8) + renderer.Order,
        };
    }

    // Turns a number into one whose unsigned value sorts in the same order.
    private static uint Sortable(float value)
    {
        var bits = BitConverter.SingleToInt32Bits(value);
        return (uint)(bits ^ ((bits >> 31) & int.MaxValue)) ^ 0x80000000;
    }

    private struct Entry
    {
        public static readonly Comparer<Entry> Comparer = Comparer<Entry>.Create((one, other) =>
            one.IsBefore(other) ? -1 : other.IsBefore(one) ? 1 : 0);

        public Renderer? Renderer;
        public ulong Key;
        public int Group;
        public int InnerOrder;
        public int Sequence;

        public readonly bool IsBefore(in Entry other)
        {
            if (Key != other.Key)
                return Key < other.Key;
            if (Group != other.Group)
                return Group < other.Group;
            return InnerOrder != other.InnerOrder ? InnerOrder < other.InnerOrder : Sequence < other.Sequence;
        }
    }
}
