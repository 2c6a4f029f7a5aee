using System.Collections;

namespace Game.Tables.Items;

/// <summary>What a drop id gives, rolled while one walks through it. It is a type of its own so that loot in a fight leaves nothing to the garbage collector.</summary>
public readonly struct DropRoll(int dropId, IReadOnlyCollection<int>? excludedItems) : IEnumerable<Drop>
{
    public Enumerator GetEnumerator() => new(ItemDropQueries.FindGroup(dropId), excludedItems);

    IEnumerator<Drop> IEnumerable<Drop>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public struct Enumerator : IEnumerator<Drop>
    {
        private readonly DropGroup? group;
        private readonly IReadOnlyCollection<int>? excludedItems;
        private readonly IRandom random = Framework.GetInstance().GetRandom();
        private DropParts parts;   // of the row before the next
        private int next;

        internal Enumerator(DropGroup? group, IReadOnlyCollection<int>? excludedItems) => (this.group, this.excludedItems) = (group, excludedItems);

        public Drop Current { get; private set; }

        readonly object IEnumerator.Current => Current;

        public bool MoveNext()
        {
            while (group != null)
            {
                if (parts.TryTake(out var drop))
                {
                    Current = drop;
                    return true;
                }
                if (next == group.MustRows.Count + group.ChanceGroups.Count)
                    return false;
                parts = Roll(group, next++);
            }
            return false;
        }

        public readonly void Reset() => throw new NotSupportedException();

        public readonly void Dispose() { }

        private readonly DropParts Roll(DropGroup from, int place)
        {
            if (place < from.MustRows.Count)
                return new DropParts(from.MustRows[place], random);
            var row = from.ChanceGroups[place - from.MustRows.Count].Pick(excludedItems);
            return row.ItemId == 0 || row.AmountMin == 0 || row.AmountMax == 0 ? default : new DropParts(row, random);
        }
    }
}

/// <summary>The equal parts in which the amount of a row comes, a remainder last.</summary>
internal struct DropParts
{
    private readonly RowItemDrop row;
    private readonly int part;
    private int left;
    private int remainder;

    public DropParts(RowItemDrop row, IRandom? random)
    {
        this.row = row;
        var amount = random?.Range(row.AmountMin, row.AmountMax) ?? row.AmountMax;
        var parts = Math.Max(1, Math.Min(row.Split, amount));
        (part, remainder) = Math.DivRem(amount, parts);
        left = part > 0 ? parts : 0;
    }

    public bool TryTake(out Drop drop)
    {
        var amount = left > 0 ? part : remainder;
        if (left > 0)
            left--;
        else
            remainder = 0;
        drop = amount > 0 ? new Drop(row.ItemId, amount, row.RewardSplit, !SeenItems.Has(row.ItemId)) : default;
        return amount > 0;
    }
}
