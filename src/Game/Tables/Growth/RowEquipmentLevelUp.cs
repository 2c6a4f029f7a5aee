namespace Game.Tables.Growth;

/// <summary>A level on the ladder of experience of one kind and grade. The rungs stand in table order.</summary>
public readonly record struct RowEquipmentLevelUp(
    EquipmentLevelUpCategory Category,
    ItemGrade Grade,
    int Level,
    int Exp, // to complete the level; 0 on the last
    int NextLevel) : ITableRow
{
    public bool IsValid() => Grade != ItemGrade.None;
}
