namespace Game.Tables.Ranks;

/// <summary>A level of the training for all weapons of a grade.</summary>
public readonly record struct RowOperationRankWeapon(
    int Level,
    ItemGrade Grade,
    int Combat,
    int CostItemId, int Cost,
    int DamageMultiply,
    string Desc) : ITableRow // key of a text
{
    public bool IsValid() => Level > 0;
}

public static class OperationRankWeaponQueries
{
    private static readonly RowKey<RowOperationRankWeapon, (int, ItemGrade)> byLevel = new(row => (row.Level, row.Grade));

    public static RowOperationRankWeapon FindOperationRankWeapon(this ITableStore store, int level, ItemGrade grade) =>
        store.FindRow(byLevel, (level, grade));
}
