namespace Game.Tables.Growth;

/// <summary>What wearing a piece of equipment adds.</summary>
public readonly record struct RowEquipmentNew(
    int Id, // id of the item
    int Order,
    EquipCategory Category,
    ItemGrade Grade,
    float MainStat, // the size of the bonus, as a fraction
    int EnforceStat, int MaxEnforce, int EnforceStatUp,
    int Exp,
    int PrimaryEquipment,
    int Next) : ITableRow
{
    public bool IsValid() => Id > 0;

    public int GetEnforceStat(int level) => EnforceStat + (level < 0 ? 0 : Math.Min(level, MaxEnforce) * EnforceStatUp);
}

public static class EquipmentNewQueries
{
    private static readonly RowKey<RowEquipmentNew, int> byId = new(row => row.Id);

    public static RowEquipmentNew FindEquipmentNew(this ITableStore store, int id) => store.FindRow(byId, id);
}
