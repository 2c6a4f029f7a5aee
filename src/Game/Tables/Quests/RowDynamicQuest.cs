namespace Game.Tables.Quests;

/// <summary>Where a timed quest can start, and so what its value is compared with. There is no member 0.</summary>
public enum DynamicQuestType
{
    Dungeon = 1,
    Stage = 2,
    Room = 3,
}

/// <summary>A quest against the clock that can start on the way.</summary>
public readonly record struct RowDynamicQuest(
    int Id,
    DynamicQuestType Type,
    ItemGrade Grade,
    int Value, // dungeon, stage or room, as the type says
    int Chance,
    int QuestId,
    int LimitSec) : IChanceRow // 0 or less: no limit
{
    public bool IsValid() => Id > 0;
}

public static class DynamicQuestQueries
{
    private static readonly RowKey<RowDynamicQuest, int> ById = new(row => row.Id);
    private static readonly RowKey<RowDynamicQuest, (DynamicQuestType, int)> ByPlace = new(row => (row.Type, row.Value));

    public static RowDynamicQuest FindDynamicQuest(this ITableStore store, int id) => store.FindRow(ById, id);

    /// <summary>What can start at the dungeon, stage or room.</summary>
    public static IEnumerable<RowDynamicQuest> GetCandidateQuests(ITableStore store, DynamicQuestType type, int value)
    {
        var own = store.FindRows(ByPlace, (type, value));
        return own.Any() ? own : store.FindRows(ById, RowDungeon.Any).Where(row => row.Type == type);
    }
}
