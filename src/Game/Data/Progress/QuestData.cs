namespace Game.Data.Progress;

/// <summary>Every quest that was ever looked at, in the order of the first look.</summary>
public sealed class QuestData
{
    public List<QuestInfoData> quests = [];

    public static QuestData Default() => new();
}

public sealed class QuestInfoData
{
    public int id;
    public int startProgress;   // value of the player's counter when the quest began
    public bool rewarded;

    public static QuestInfoData Default(int id, int startProgress) => new() { id = id, startProgress = startProgress };
}
