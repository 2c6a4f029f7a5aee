namespace Game.Tables.Fortune;

/// <summary>A level of the fortune wheel. The levels stand in table order.</summary>
public readonly record struct RowFortuneLevel(
    int Level,
    int Exp, // to the next level; 0 on the last
    int NextLevel) : ITableRow
{
    public bool IsValid() => Level > 0;
}
