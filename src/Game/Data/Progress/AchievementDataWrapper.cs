namespace Game.Data.Progress;

public readonly struct AchievementDataWrapper(AchievementData data)
{
    private readonly AchievementData _data = data;

    /// <summary>The step reached in an achievement. Its record is made when the achievement was never looked at.</summary>
    public AchievementInfoDataWrapper GetAchievement(int id) =>
        new(_data.achievements.FindOrAdd(known => known.id == id, () => AchievementInfoData.Default(id)));

    /// <summary>Moves each achievement past the steps whose reward has been claimed.</summary>
    public void SkipClaimed()
    {
        foreach (var entry in _data.achievements)
        {
            while (WaitingRewards.FindStep(entry.id) is { Next: not 0 } step && DataBase.Current.GetQuest().GetQuest(step.QuestId) is var quest
                && quest.IsCompleted() && quest.IsRewarded())
                new AchievementInfoDataWrapper(entry).NextStep();
        }
    }
}

/// <summary>Reads and changes the step reached in one achievement. Its progress is that of the quest of that step.</summary>
public readonly struct AchievementInfoDataWrapper(AchievementInfoData data)
{
    private readonly AchievementInfoData _data = data;

    public int GetId() => _data.id;

    public int GetStep() => _data.step;

    /// <summary>Goes on to the next step of the achievement, if there is one.</summary>
    public void NextStep()
    {
        var row = DataBase.Current.Tables.FindAchievement(_data.id, _data.step);
        if (row.Next != 0)
            _data.step = row.Next;
    }
}
