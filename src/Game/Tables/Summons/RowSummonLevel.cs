namespace Game.Tables.Summons;

/// <summary>A level of a summon. The levels stand in table order.</summary>
public readonly record struct RowSummonLevel(
    int Id, // summon
    int Level,
    int Exp, // to the next level; 0 on the last
    int NextLevel,
    int CostItemId, int Cost) : ITableRow
{
    public bool IsValid() => Id > 0;
}
