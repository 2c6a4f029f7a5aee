namespace Game.Tables.Quests;

/// <summary>Where a timed quest can start, and so what its value is compared with. There is no member 0.</summary>
public enum DynamicQuestType
{
    Dungeon = 1,
    Stage = 2,
    Room = 3,
}

/// <summary>A quest against the clock that can start on the way. The id 99999 serves places without rows.</summary>
public readonly record struct RowDynamicQuest(
    int Id,
    DynamicQuestType Type,
    ItemGrade Grade,
    int Value, // dungeon, stage or room, as the type says
    int Chance,
    int QuestId,
    int LimitSec) : ITableRow // 0 or less: no limit
{
    public bool IsValid() => Id > 0;
}
