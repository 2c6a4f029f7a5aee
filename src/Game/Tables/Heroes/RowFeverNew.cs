namespace Game.Tables.Heroes;

/// <summary>A hero's fever, for a hero who has at least the given star. The bonuses are fractions and last as long as the fever.</summary>
public readonly record struct RowFeverNew(
    int Id, // id of the hero
    int Star,
    string Path, // template key of the effect
    string Video,
    float AttackPower, float AttackSpeed, float AttackRange, float Critical, float MoveSpeed, float Evade,
    int FeverWeaponId,
    string Desc) : ITableRow // key of a text
{
    public bool IsValid() => Id >= 1 && Star > 0;
}

public static class FeverNewQueries
{
    private static readonly RowKey<RowFeverNew, int> byHero = new(row => row.Id);

    public static RowFeverNew FindFeverNew(this ITableStore store, int heroId, int star) =>
        store.FindRows(byHero, heroId).FirstOrDefault(row => row.Star == star);

    /// <summary>The hero's row for the given star, or for the highest star below it.</summary>
    public static RowFeverNew FindFeverNewUpToStar(this ITableStore store, int heroId, int star) =>
        store.FindRows(byHero, heroId).Where(row => row.Star <= star).OrderByDescending(row => row.Star).FirstOrDefault();
}
