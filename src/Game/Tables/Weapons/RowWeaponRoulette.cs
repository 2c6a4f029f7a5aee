namespace Game.Tables.Weapons;

/// <summary>What the hero gets when the weapon wheel stops at a field of this kind.</summary>
public enum WeaponRouletteEntity
{
    Pass = 1,
    Change = 2,
    GradeUp = 3,
    Enforce = 4,
    GradeUpPlus = 5,
    EnforcePlus = 6,
    Drop = 7,
}

/// <summary>A kind of field on the weapon wheel. Which fields there are depends on the dungeon and the grade of the hero's weapon.</summary>
public readonly record struct RowWeaponRoulette(
    int Id, // id of the dungeon, or RowDungeon.Any
    ItemGrade Grade,
    WeaponRouletteEntity Entity,
    int Chance,
    int Min, // how many fields of this kind are always on the wheel
    int Max, // the most fields of this kind; what exceeds it becomes a Drop field; 0: no limit
    int Drop) : IChanceRow // id of a drop group
{
    public bool IsValid() => Id > 0;
}

public static class WeaponRouletteQueries
{
    private static readonly RowKey<RowWeaponRoulette, (int, ItemGrade)> byGrade = new(row => (row.Id, row.Grade));

    public static IEnumerable<RowWeaponRoulette> GetRoulette(ITableStore store, int rouletteId, ItemGrade grade)
    {
        var own = store.FindRows(byGrade, (rouletteId, grade));
        return own.Any() ? own : store.FindRows(byGrade, (RowDungeon.Any, grade));
    }

    public static RowWeaponRoulette PickRouletteEntry(ITableStore store, int rouletteId, ItemGrade grade) =>
        WeightedDraw.Pick(GetRoulette(store, rouletteId, grade));

    /// <summary>
    /// Fills a wheel: first with the fields that are always there, then with random ones. Random fields beyond the limit of their kind become drops.
    /// </summary>
    public static List<RowWeaponRoulette> BuildRouletteSet(ITableStore store, int rouletteId, ItemGrade grade, int count)
    {
        var fields = new List<RowWeaponRoulette>();
        foreach (var row in GetRoulette(store, rouletteId, grade))
            fields.AddRange(Enumerable.Repeat(row, Math.Max(row.Min, 0)));
        while (fields.Count < count)
        {
            var row = PickRouletteEntry(store, rouletteId, grade);
            var isFull = row.Max != 0 && fields.Count(field => field.Entity == row.Entity) >= row.Max;
            fields.Add(isFull ? row with { Entity = WeaponRouletteEntity.Drop } : row);
        }
        return fields;
    }
}
