namespace Game.Tables.Items;

/// <summary>A reward: an item, its amount, and how many icons of it fly into the bag.</summary>
public readonly record struct Drop(int Id, int Amount, int RewardSplit, bool isNew);

public static class DropSums
{
    /// <summary>Names each item once, with its whole amount.</summary>
    public static List<Drop> AddUp(this IEnumerable<Drop> drops) =>
        [.. drops.GroupBy(drop => drop.Id).Select(same => same.First() with { Amount = same.Sum(drop => drop.Amount) })];
}
