namespace Game.Data.Progress;

/// <summary>Reads and changes one quest; empty when there is none.</summary>
public readonly struct QuestInfoDataWrapper(QuestInfoData? data, RecordData record, RowQuest row)
{
    private readonly QuestInfoData? _data = data;
    private readonly RecordData _record = record;
    private readonly RowQuest _row = row;

    public bool IsValid() => _data != null && _row.IsValid();

    public int GetId() => _data?.id ?? 0;

    public int GetProgress() => _data == null ? 0 : new RecordDataWrapper(_record).GetRecord(_row.QuestType, 0) - _data.startProgress;

    public int GetGoal() => _row.Condition;

    public bool IsCompleted() => _data != null && GetProgress() >= GetGoal();

    public bool IsRewarded() => _data?.rewarded ?? false;

    public bool IsRewardable() => IsCompleted() && !IsRewarded();

    /// <summary>Called when the row's reward has been given.</summary>
    public void Reward() => _data!.rewarded = true;

    /// <summary>Lets the quest count from now.</summary>
    public void ResetQuest()
    {
        _data!.startProgress = _record.Find(_row.QuestType)?.record ?? _data.startProgress;
        _data.rewarded = false;
    }

    public void SetStartProgress(int progress) => _data!.startProgress = progress;
}
