namespace Game.Tables.Ranks;

/// <summary>What the next operation rank takes. A condition of 0 is always met.</summary>
public readonly record struct RowOperationRank(
    int Level,
    int Dungeon, int Star, int Combat,
    int Nut) : ITableRow
{
    public bool IsValid() => Level > 0;
}
