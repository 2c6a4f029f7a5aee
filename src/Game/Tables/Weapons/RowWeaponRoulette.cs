namespace Game.Tables.Weapons;

/// <summary>What a field of the weapon wheel does to the weapon in hand. There is no member 0.</summary>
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

/// <summary>A kind of field on the weapon wheel of a dungeon, for the grade of weapon in hand. The id 99999 serves dungeons without rows.</summary>
public readonly record struct RowWeaponRoulette(
    int Id, // dungeon
    ItemGrade Grade,
    WeaponRouletteEntity Entity,
    int Chance,
    int Min, // so many fields are certain
    int Max, // more than so many become a drop; 0 is no limit
    int Drop) : ITableRow // drop group
{
    public bool IsValid() => Id > 0;
}

public static class WeaponRouletteQueries
{
    private const int AnyDungeon = 99999;

    private static readonly RowKey<RowWeaponRoulette, (int, ItemGrade)> ByGrade = new(row => (row.Id, row.Grade));

    public static IEnumerable<RowWeaponRoulette> GetRoulette(ITableStore store, int rouletteId, ItemGrade grade)
    {
        var own = store.FindRows(ByGrade, (rouletteId, grade));
        return own.Any() ? own : store.FindRows(ByGrade, (AnyDungeon, grade));
    }
}
