namespace Game.Data.Progress;

/// <summary>The lists of quests; the tabs have their numbers.</summary>
public enum QuestType
{
    Daily = 1,
    Weekly = 2,
    Achievement = 3,
}
