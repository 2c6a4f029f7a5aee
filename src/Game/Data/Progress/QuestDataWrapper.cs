namespace Game.Data.Progress;

/// <summary>Reads and changes the quests. The progress of a quest is how far one of the player's counters has grown since it began.</summary>
public readonly struct QuestDataWrapper(QuestData data, RecordData record)
{
    private const int FirstGuideQuest = 1;

    private readonly QuestData _data = data;
    private readonly RecordData _record = record;

    private static ITableStore Tables => DataBase.Current.Tables;

    private RecordDataWrapper Records => new(_record);

    /// <summary>Begins the quest if it was never looked at, or if an update of the game has changed what it asks for.</summary>
    public QuestInfoDataWrapper GetQuest(int questId)
    {
        var row = Tables.FindQuest(questId);
        var record = _record.Find(row.QuestType)?.record ?? 0;
        foreach (var known in _data.quests)
        {
            if (known.id != questId)
                continue;
            known.startProgress = Math.Min(known.startProgress, record);
            return new QuestInfoDataWrapper(known, _record, row);
        }
        var quest = QuestInfoData.Default(questId, record);
        _data.quests.Add(quest);
        return new QuestInfoDataWrapper(quest, _record, row);
    }

    /// <summary>Forgets the quest, so that it begins anew when it is next asked for.</summary>
    public void RemoveQuest(int questId) => _data.quests.RemoveAll(quest => quest.id == questId);

    public int CountRewardedBeginnerQuests(int group)
    {
        var quests = this;
        return BeginnerQuestQueries.GetQuestsOfGroup(Tables, group).Count(row => quests.GetQuest(row.QuestId).IsRewarded());
    }

    /// <summary>The first guide quest whose reward is not claimed yet; empty when the guide is finished.</summary>
    public QuestInfoDataWrapper GetCurrentGuideQuest()
    {
        var row = Tables.FindGuideQuest(FirstGuideQuest);
        var quest = GetQuest(row.QuestId);
        while (quest.IsRewarded())
        {
            if (row.Next == 0)
                return default;
            row = Tables.FindGuideQuest(row.Next);
            quest = GetQuest(row.QuestId);
        }
        return quest;
    }

    /// <summary>Begins whatever is due: a new day, a new week, the next plan for beginners.</summary>
    public void RefreshQuests()
    {
        BeginDay();
        RefreshBeginnerQuests();
        CountAchievementsFromZero();
    }

    /// <summary>Begins a new day and a new week of quests, if the last ones are over.</summary>
    public void BeginDay()
    {
        RefreshDailyQuests();
        RefreshWeeklyQuests();
    }

    /// <summary>Begins the first day and week of quests, when the player first looks at them.</summary>
    public void BeginFirstWeek()
    {
        DataBase.Current.GetSchedule().GetSchedule(ScheduleDataId.DailyQuest).SetToTomorrow();
        BeginWeek();
    }

    private void RefreshDailyQuests()
    {
        var schedule = DataBase.Current.GetSchedule().GetSchedule(ScheduleDataId.DailyQuest);
        if (!schedule.IsPassed())
            return;
        foreach (var row in Tables.GetRows<RowDailyQuest>())
            GetQuest(row.QuestId).ResetQuest();
        schedule.SetToTomorrow();
    }

    private void RefreshWeeklyQuests()
    {
        if (!DataBase.Current.GetSchedule().GetSchedule(ScheduleDataId.WeeklyQuest).IsPassed())
            return;
        foreach (var row in Tables.GetRows<RowWeeklyQuest>())
            GetQuest(row.QuestId).ResetQuest();
        BeginWeek();
    }

    private void BeginWeek()
    {
        DataBase.Current.GetSchedule().GetSchedule(ScheduleDataId.WeeklyQuest).SetAt(DataBase.Current.Now.Date.AddDays(7));
        Records.SetRecord(RecordType.WeeklyExp, 0);
        Records.SetRecord(RecordType.WeeklyRewarded, 0);
    }

    private void RefreshBeginnerQuests()
    {
        var group = Records.GetRecord(RecordType.BeginnerQuestGroup, 1);
        if (BeginnerQuestQueries.GetLastGroup(Tables) < group
            || Records.GetRecord(RecordType.BeginnerQuestRewarded, 0) < BeginnerQuestRewardQueries.GetLastReward(Tables, group).Condition)
        {
            return;
        }
        Records.SetRecord(RecordType.BeginnerQuestStartLogin, Records.GetRecord(RecordType.Login, 0));
        Records.SetRecord(RecordType.BeginnerQuestRewarded, 0);
        Records.AddRecord(RecordType.BeginnerQuestGroup, 1);
        DataBase.Current.GetSchedule().GetSchedule(ScheduleDataId.BeginnerQuest).SetToTomorrow();
        foreach (var row in BeginnerQuestQueries.GetQuestsOfGroup(Tables, group + 1))
            GetQuest(row.QuestId).ResetQuest();
    }

    // Achievements count everything that the player has ever done, even before they were added to the game.
    private void CountAchievementsFromZero()
    {
        foreach (var row in Tables.GetRows<RowAchievement>())
        {
            DataBase.Current.GetAchievement().GetAchievement(row.Id);
            GetQuest(row.QuestId).SetStartProgress(0);
        }
        DataBase.Current.GetAchievement().SkipClaimed();
    }
}
