namespace Game.Tables.Growth;

/// <summary>The kind of item that a level price is for.</summary>
public enum LevelUpType
{
    Weapon = 0,
    Relic = 1,
    Hero = 2,
    Equip = 3,
}

/// <summary>What an item of a kind, grade and level adds to the combat rate, and the price of its next level.</summary>
public readonly record struct RowLevelUp(
    int Id,
    LevelUpType Type,
    ItemGrade Grade,
    int Level,
    int Combat,
    int Amount, // copies of the item that the next level uses up
    int CostItemId, int Cost) : ITableRow
{
    public bool IsValid() => Id > 0;
}

public static class LevelUpQueries
{
    private static readonly RowKey<RowLevelUp, (LevelUpType, ItemGrade, int)> byLevel = new(row => (row.Type, row.Grade, row.Level));

    public static RowLevelUp FindLevelUp(this ITableStore store, LevelUpType type, ItemGrade grade, int level) =>
        store.FindRow(byLevel, (type, grade, level));
}
