namespace Game.Tables.Growth;

/// <summary>A level that items of a kind and grade reach by experience. The levels stand in table order.</summary>
public readonly record struct RowEquipmentLevelUp(
    EquipmentLevelUpCategory Category,
    ItemGrade Grade,
    int Level,
    int Exp, // the experience that completes the level; 0 on the last
    int NextLevel) : ITableRow
{
    public bool IsValid() => Grade != ItemGrade.None;
}

public static class EquipmentLevelUpQueries
{
    private static readonly RowKey<RowEquipmentLevelUp, (EquipmentLevelUpCategory, ItemGrade)> byLadder =
        new(row => (row.Category, row.Grade));

    public static RowEquipmentLevelUp FindEquipmentLevelUp(
        this ITableStore store, EquipmentLevelUpCategory category, ItemGrade grade, int level) =>
        store.FindRows(byLadder, (category, grade)).FirstOrDefault(row => row.Level == level);

    public static int GetTotalExp(ITableStore store, EquipmentLevelUpCategory category, ItemGrade grade) =>
        store.FindRows(byLadder, (category, grade)).Sum(row => row.Exp);

    /// <summary>The experience with which an item has just reached a level.</summary>
    public static int GetExpOfLevel(ITableStore store, EquipmentLevelUpCategory category, ItemGrade grade, int level) =>
        store.FindRows(byLadder, (category, grade)).TakeWhile(row => row.Level < level).Sum(row => row.Exp);

    /// <summary>Finds the level that an item has reached. Unlike other levels, these start at 0, where items without rows stay.</summary>
    public static void GetLevelByExp(
        ITableStore store, EquipmentLevelUpCategory category, ItemGrade grade, int exp, out int level, out int expInLevel, out int expOfLevel) =>
        (level, expInLevel, expOfLevel) =
            ExpLadder.Climb(store.FindRows(byLadder, (category, grade)), row => (row.Level, row.Exp), exp, startLevel: 0);
}
