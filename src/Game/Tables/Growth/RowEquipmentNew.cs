namespace Game.Tables.Growth;

/// <summary>What wearing a piece of equipment adds.</summary>
public readonly record struct RowEquipmentNew(
    int Id, // item
    int Order,
    EquipCategory Category,
    ItemGrade Grade,
    float MainStat, // fraction
    int EnforceStat, int MaxEnforce, int EnforceStatUp,
    int Exp,
    int PrimaryEquipment,
    int Next) : ITableRow
{
    public bool IsValid() => Id > 0;
}
