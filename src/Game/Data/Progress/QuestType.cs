namespace Game.Data.Progress;

/// <summary>The lists of quests. The tabs of the quest popup use the same numbers.</summary>
public enum QuestType
{
    Daily = 1,
    Weekly = 2,
    Achievement = 3,
}
