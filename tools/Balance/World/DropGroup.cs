using System.Collections;

namespace Balance.World;

/// <summary>
/// What one drop id gives: some things always, and one thing out of each draw. The first of a draw has one chance more
/// than its weight, so it is never weightless.
/// </summary>
internal sealed class DropGroup(int id) : IEnumerable<RowItemDrop>
{
    private readonly List<RowItemDrop> rows = [];
    private int draws;

    public DropGroup Must(int item, int amount)
    {
        rows.Add(Row(item, amount) with { DropType = DropType.Must });
        return this;
    }

    public DropGroup Draw(params IEnumerable<(int Weight, int Item, int Amount)> choices)
    {
        draws++;
        rows.AddRange(choices.Select(choice =>
            Row(choice.Item, choice.Amount) with { DropType = DropType.Chance, ChanceId = draws, Chance = choice.Weight }));
        return this;
    }

    public IEnumerator<RowItemDrop> GetEnumerator() => rows.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    private RowItemDrop Row(int item, int amount) => new()
    {
        Id = id,
        ItemId = item,
        AmountMin = amount,
        AmountMax = amount,
        Split = item == Gold ? Math.Clamp(amount / 5, 1, 6) : Math.Min(1, amount), // gold scatters as coins
        RewardSplit = Icons(amount),
    };

    /// <summary>The icons that fly into the bag.</summary>
    public static int Icons(int amount) => Math.Min(amount, 5);
}
