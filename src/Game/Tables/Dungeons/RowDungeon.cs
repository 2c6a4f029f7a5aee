namespace Game.Tables.Dungeons;

/// <summary>A dungeon: of the world map, or one of the side modes. Its stages have consecutive ids.</summary>
public readonly record struct RowDungeon(
    int Id,
    int Area,
    bool Lock, // not open yet
    WorldType WorldType,
    DungeonType DungeonType,
    DungeonSubType DungeonSubType,
    int ConditionDungeon, // the top dungeon that the player must have reached
    int NextDungeon,
    string WorldMapName, // text key
    int StartStage, int EndStage,
    int DamageUp, int HealthUp, int TrapDamageUp, // per mille, 1000 changes nothing
    int CostItemId, int Cost) : ITableRow
{
    public bool IsValid() => Id > 0;
}
