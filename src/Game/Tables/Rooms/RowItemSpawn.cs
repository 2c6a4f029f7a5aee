namespace Game.Tables.Rooms;

/// <summary>One thing that an item spawner can bring. Rows of one id compete by weight.</summary>
public readonly record struct RowItemSpawn(
    int Id,
    int Chance,
    int ItemId,
    int AmountMin, int AmountMax) : ITableRow
{
    public bool IsValid() => Id > 0;
}
