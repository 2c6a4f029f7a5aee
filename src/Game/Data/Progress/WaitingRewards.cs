namespace Game.Data.Progress;

/// <summary>Tells whether a reward waits that the player has not claimed yet: for a finished quest, or for a step that he has reached on a progress bar.</summary>
public static class WaitingRewards
{
    private static DataBase Data => DataBase.Current;

    public static bool HasAny() => Has(QuestType.Daily) || Has(QuestType.Weekly) || Has(QuestType.Achievement);

    public static bool Has(QuestType type) => type switch
    {
        QuestType.Daily => Data.Tables.GetRows<RowDailyQuest>().Any(row => Waits(row.QuestId)),
        QuestType.Weekly => Data.Tables.GetRows<RowWeeklyReward>().Any(row => Waits(row.Condition, Count(RecordType.WeeklyExp), RecordType.WeeklyRewarded))
            || Data.Tables.GetRows<RowWeeklyQuest>().Any(row => Waits(row.QuestId)),
        QuestType.Achievement => Data.Tables.GetRows<RowAchievement>().Select(row => row.Id).Distinct().Any(id => Waits(FindStep(id).QuestId)),
        _ => false,
    };

    /// <summary>Whether a day of the plan for beginners has begun and has a reward to claim.</summary>
    public static bool HasOfDay(int group, int day) =>
        day <= GetUnlockedDays() && BeginnerQuestQueries.GetQuestsOfDay(Data.Tables, group, day).Any(row => Waits(row.QuestId));

    public static bool HasBeginnerQuest()
    {
        var group = Data.GetRecord().GetRecord(RecordType.BeginnerQuestGroup, 1);
        var done = Data.GetQuest().CountRewardedBeginnerQuests(group);
        return BeginnerQuestQueries.GetQuestsOfGroup(Data.Tables, group).Any(row => row.Day <= GetUnlockedDays() && Waits(row.QuestId))
            || Data.Tables.GetRows<RowBeginnerQuestReward>().Any(row => row.Group == group && Waits(row.Condition, done, RecordType.BeginnerQuestRewarded));
    }

    /// <summary>How many days of the plan for beginners have begun: one for each day on which the player came.</summary>
    public static int GetUnlockedDays() =>
        Count(RecordType.Login) - Count(RecordType.BeginnerQuestStartLogin);

    public static RowAchievement FindStep(int achievementId) =>
        Data.Tables.FindAchievement(achievementId, Data.GetAchievement().GetAchievement(achievementId).GetStep());

    private static int Count(RecordType record) => Data.GetRecord().GetRecord(record, 0);

    private static bool Waits(int step, int reached, RecordType claimed) => step <= reached && step > Count(claimed);

    private static bool Waits(int questId) => questId != 0 && Data.GetQuest().GetQuest(questId).IsRewardable();
}
