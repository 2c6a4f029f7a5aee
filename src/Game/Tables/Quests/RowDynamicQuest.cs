namespace Game.Tables.Quests;

/// <summary>Where a timed quest can start: in a dungeon, a stage or a room.</summary>
public enum DynamicQuestType
{
    Dungeon = 1,
    Stage = 2,
    Room = 3,
}

/// <summary>A quest against the clock that can start during a run.</summary>
public readonly record struct RowDynamicQuest(
    int Id,
    DynamicQuestType Type,
    ItemGrade Grade,
    int Value, // the id of the dungeon, the stage or the room, depending on the type
    int Chance,
    int QuestId,
    int LimitSec) : IChanceRow // 0 or less: no limit
{
    public bool IsValid() => Id > 0;
}

public static class DynamicQuestQueries
{
    private static readonly RowKey<RowDynamicQuest, int> byId = new(row => row.Id);
    private static readonly RowKey<RowDynamicQuest, (DynamicQuestType, int)> byPlace = new(row => (row.Type, row.Value));

    public static RowDynamicQuest FindDynamicQuest(this ITableStore store, int id) => store.FindRow(byId, id);

    /// <summary>The quests that can start in a dungeon, stage or room.</summary>
    public static IEnumerable<RowDynamicQuest> GetCandidateQuests(ITableStore store, DynamicQuestType type, int value)
    {
        var own = store.FindRows(byPlace, (type, value));
        return own.Any() ? own : store.FindRows(byId, RowDungeon.Any).Where(row => row.Type == type);
    }
}
