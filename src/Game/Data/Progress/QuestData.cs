namespace Game.Data.Progress;

/// <summary>Every quest that was ever looked at, in order of first use.</summary>
public sealed class QuestData
{
    public List<QuestInfoData> quests = [];

    public static QuestData Default() => new();
}

public sealed class QuestInfoData
{
    public int id;
    public int startProgress;   // the record value that counts as no progress
    public bool rewarded;

    public static QuestInfoData Default(int id, int startProgress) => new() { id = id, startProgress = startProgress };
}
