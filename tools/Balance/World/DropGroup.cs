using System.Collections;

namespace Balance.World;

/// <summary>
/// The items for one drop id: some are always given, and each draw adds one more. The first item of a draw has one more chance than its
/// weight says, so its weight must not be 0.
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
        Split = item == Gold ? Math.Clamp(amount / 5, 1, 6) : Math.Min(1, amount), // gold is scattered as several coins
        RewardSplit = Icons(amount),
    };

    /// <summary>The number of icons that fly into the bag.</summary>
    public static int Icons(int amount) => Math.Min(amount, 5);
}
