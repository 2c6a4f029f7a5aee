namespace Game.Tables.Stats;

/// <summary>A bonus that a hero or companion gets with a certain star or grade.</summary>
public readonly record struct RowAbility(
    int Id, // id of the item
    int Star, // the star that unlocks the bonus; 0 if a grade unlocks it
    ItemGrade Grade, // the grade that unlocks the bonus; None if a star unlocks it
    StatsSecondaryType SecondaryType,
    AbilityBonusType BonusType,
    float Value,
    string Name, string Desc) : ITableRow // keys of texts
{
    public bool IsValid() => Id > 0;
}

public static class AbilityQueries
{
    private static readonly RowKey<RowAbility, int> byId = new(row => row.Id);

    /// <summary>The abilities that an item with this many stars has, including those of lower stars.</summary>
    public static IEnumerable<RowAbility> GetStarAbilities(ITableStore store, int itemId, int star) =>
        store.FindRows(byId, itemId).Where(row => row.Star <= star);

    public static RowAbility FindAbility(this ITableStore store, int itemId, int star) =>
        store.FindRows(byId, itemId).FirstOrDefault(row => row.Star == star);

    public static float SumStarAbilityBonus(
        ITableStore store, int itemId, int star, StatsSecondaryType type, AbilityBonusType bonusType)
    {
        var sum = 0f;
        foreach (var row in store.FindRows(byId, itemId))
        {
            if (row.IsValid() && row.Star <= star && row.Grade == ItemGrade.None && row.SecondaryType == type && row.BonusType == bonusType)
                sum += row.Value;
        }
        return sum;
    }

    /// <summary>The abilities that an item of this grade has, including those of lower grades.</summary>
    public static IEnumerable<RowAbility> GetGradeAbilities(ITableStore store, int itemId, ItemGrade grade) =>
        store.FindRows(byId, itemId).Where(row => row.Star == 0 && row.Grade <= grade);

    public static float SumGradeAbilityBonus(
        ITableStore store, int itemId, ItemGrade grade, StatsSecondaryType type, AbilityBonusType bonusType)
    {
        var sum = 0f;
        foreach (var row in store.FindRows(byId, itemId))
        {
            if (row.IsValid() && row.Star == 0 && row.Grade <= grade && row.SecondaryType == type && row.BonusType == bonusType)
                sum += row.Value;
        }
        return sum;
    }

    /// <summary>The highest star that brings an ability; 0 for an item without abilities.</summary>
    public static int GetMaxStar(ITableStore store, int itemId) => store.FindRows(byId, itemId).Select(row => row.Star).DefaultIfEmpty().Max();
}
