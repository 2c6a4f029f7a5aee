namespace Game.Tables.Dungeons;

/// <summary>A dungeon of the world map, or one of the side runs. Its stages have consecutive ids.</summary>
public readonly record struct RowDungeon(
    int Id,
    int Area,
    bool Lock, // true while the dungeon is not open to players yet
    WorldType WorldType,
    DungeonType DungeonType,
    DungeonSubType DungeonSubType,
    int ConditionDungeon, // the player can enter only after reaching this dungeon
    int NextDungeon,
    string WorldMapName, // key of a text
    int StartStage, int EndStage,
    int DamageUp, int HealthUp, int TrapDamageUp, // factors in per mille: 1000 changes nothing
    int CostItemId, int Cost) : ITableRow
{
    /// <summary>In the <c>Id</c> of other tables: the row is for all dungeons without a row of their own.</summary>
    public const int Any = 99999;

    public bool IsValid() => Id > 0;

    public bool IsSubDungeon() => DungeonType == DungeonType.Sub;

    public bool IsRoguelike() => DungeonType == DungeonType.Roguelike;

    /// <summary>Whether the dungeon belongs to the campaign of the world map.</summary>
    public bool IsMainDungeon() => !IsSubDungeon() && !IsRoguelike();

    public bool HasFog() => WorldType > WorldType.World1;

    /// <summary>The progress, in percent, of a run that has reached the stage. Only a stage beyond the last gives 100.</summary>
    public int GetProgressPercent(int stageId)
    {
        var stages = EndStage - StartStage + 1;
        if (stages == 0)
            return 0;
        var progress = Math.Clamp((float)(stageId - StartStage) / stages, 0, 1);
        return (int)MathF.Round(progress * 100, MidpointRounding.ToEven);
    }
}

public static class DungeonQueries
{
    private static readonly RowKey<RowDungeon, int> byId = new(row => row.Id);

    public static RowDungeon FindDungeon(this ITableStore store, int dungeonId) => store.FindRow(byId, dungeonId);

    /// <summary>The number of a stage within its dungeon, from 1.</summary>
    public static int GetStageNumber(RowDungeon dungeon, int stageId) => stageId - dungeon.StartStage + 1;
}
