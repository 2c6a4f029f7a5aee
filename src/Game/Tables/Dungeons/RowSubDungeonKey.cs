namespace Game.Tables.Dungeons;

/// <summary>How many keys of a side dungeon the player can hold.</summary>
public readonly record struct RowSubDungeonKey(
    int Id,
    int MaxAmount) : ITableRow
{
    public bool IsValid() => Id > 0;
}
