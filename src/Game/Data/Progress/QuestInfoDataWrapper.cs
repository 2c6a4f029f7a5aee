namespace Game.Data.Progress;

/// <summary>Reads and changes one quest; empty when there is none.</summary>
public readonly struct QuestInfoDataWrapper(QuestInfoData? data, RecordData record, RowQuest row)
{
    private readonly QuestInfoData? _data = data;
    private readonly RecordData _record = record;
    private readonly RowQuest _row = row;

    public bool IsValid() => _data != null && _row.IsValid();

    public int GetId() => _data?.id ?? 0;

    public bool Asks(RecordType type) => IsValid() && _row.QuestType == type;

    /// <summary>
    /// Whether the counter is a best value or a total with an end, such as the number of heroes. For these a quest compares the whole value and not its
    /// growth: a player who already has all heroes could never get another one.
    /// </summary>
    public static bool IsBestValue(RecordType type) =>
        type is RecordType.StarCount or RecordType.HeroCount or RecordType.TopDungeon or RecordType.TopRoguelike;

    public int GetProgress() => _data == null ? 0
        : IsBestValue(_row.QuestType) ? Math.Max(Count(_row.QuestType), BestBefore)
        : Count(_row.QuestType) - _data.startProgress;

    public int GetGoal() => _row.Condition;

    public bool IsCompleted() => _data != null && GetProgress() >= GetGoal();

    public bool IsRewarded() => _data?.rewarded ?? false;

    public bool IsRewardable() => IsCompleted() && !IsRewarded();

    public void Reward() => _data!.rewarded = true;

    /// <summary>Starts the quest anew: it counts from now, and its reward can be claimed again.</summary>
    public void ResetQuest()
    {
        _data!.startProgress = _record.Find(_row.QuestType)?.record ?? _data.startProgress;
        _data.rewarded = false;
    }

    public void SetStartProgress(int progress) => _data!.startProgress = progress;

    // The record in the tower starts anew each week, but quests also count the best floor of earlier weeks.
    private int BestBefore => _row.QuestType == RecordType.TopRoguelike ? Count(RecordType.TopRoguelikeBefore) : 0;

    private int Count(RecordType type) => new RecordDataWrapper(_record).GetRecord(type, 0);
}
