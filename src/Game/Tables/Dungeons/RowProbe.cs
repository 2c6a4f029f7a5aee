namespace Game.Tables.Dungeons;

/// <summary>A search party: heroes are sent away and come back with a reward.</summary>
public readonly record struct RowProbe(
    int Id,
    int Area,
    bool Lock,
    int DropId,
    int Exp,
    int Minute, // for one hero
    int ConditionDungeon) : ITableRow // the top dungeon that the player must have reached
{
    public bool IsValid() => Id > 0;
}
