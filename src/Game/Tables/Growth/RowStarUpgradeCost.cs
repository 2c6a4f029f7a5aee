namespace Game.Tables.Growth;

/// <summary>The kind of item that a star price is for.</summary>
public enum StarType
{
    None = 0,
    Hero = 1,
    MovingWeapon = 2,
}

/// <summary>The price of one more star. If there is no row, the item has its last star.</summary>
public readonly record struct RowStarUpgradeCost(
    StarType StarType,
    int Star,
    int CostItemId1, int Cost1,
    int CostItemId2, int Cost2) : ITableRow
{
    public bool IsValid() => StarType != StarType.None;
}

public static class StarUpgradeCostQueries
{
    private static readonly RowKey<RowStarUpgradeCost, (StarType, int)> byStar = new(row => (row.StarType, row.Star));

    public static RowStarUpgradeCost FindStarUpgradeCost(this ITableStore store, StarType starType, int star) =>
        store.FindRow(byStar, (starType, star));

    /// <summary>The price of the star after the given one; empty if the hero or companion has no further star.</summary>
    public static RowStarUpgradeCost FindNextStar(this ITableStore store, StarType starType, int itemId, int star) =>
        store.FindAbility(itemId, star + 1).IsValid() ? FindStarUpgradeCost(store, starType, star) : default;
}
