namespace Game.Play;

/// <summary>
/// Gives the player the rewards that he claims. A reward is marked as taken before it is given, so that it cannot be given twice.
/// Each method returns what was given, or nothing if the reward was not due.
/// </summary>
public static class Claims
{
    private static readonly TimeSpan pauseOfFinds = TimeSpan.FromMinutes(30);

    private static DataBase Data => DataBase.Current;

    /// <summary>
    /// Claims the reward of a quest from the quest book or from the book for beginners. Daily and weekly quests also fill the weekly progress bar, and an
    /// achievement continues with its next step.
    /// </summary>
    public static List<Drop> ClaimQuest(this LobbyMode lobby, int questId)
    {
        var quest = Data.GetQuest().GetQuest(questId);
        if (!quest.IsRewardable())
            return [];
        quest.Reward();
        if (Data.Tables.GetRows<RowDailyQuest>().Any(row => row.QuestId == questId) || Data.Tables.GetRows<RowWeeklyQuest>().Any(row => row.QuestId == questId))
            Data.GetRecord().AddRecord(RecordType.WeeklyExp, 1);
        Data.GetAchievement().SkipClaimed();
        return lobby.GiveDrops(Data.Tables.FindQuest(questId).Reward, "Quest");
    }

    /// <summary>Claims a quest of the guide. The reward belongs to the player at once, even during a run.</summary>
    public static void ClaimGuideQuest(this PlayMode mode, in QuestInfoDataWrapper quest)
    {
        quest.Reward();
        foreach (var drop in ItemDropQueries.RollDrops(Data.Tables, Data.Tables.FindQuest(quest.GetId()).Reward))
        {
            if (mode is LobbyMode)
                mode.AddItem(drop.Id, drop.Amount);
            else
                Data.GetLobby().GetInventory().AddItem(drop.Id, drop.Amount);
            TrackingEvents.LogRewardCurrency(mode.GetTracking(), drop.Id, drop.Amount, "GuideQuest");
        }
    }

    /// <summary>Claims the reward of a step on the weekly progress bar and of all steps before it. Returns what each step has brought.</summary>
    public static Dictionary<int, List<Drop>> ClaimWeek(this LobbyMode lobby, int step) => ClaimSteps(
        lobby, step, Data.GetRecord().GetRecord(RecordType.WeeklyExp, 0), RecordType.WeeklyRewarded,
        Data.Tables.GetRows<RowWeeklyReward>().Select(row => (row.Condition, row.Reward)), "Weekly");

    /// <summary>Claims the reward of a step in a book for beginners and of all steps before it. Returns what each step has brought.</summary>
    public static Dictionary<int, List<Drop>> ClaimBeginnerBook(this LobbyMode lobby, int group, int step) => ClaimSteps(
        lobby, step, Data.GetQuest().CountRewardedBeginnerQuests(group), RecordType.BeginnerQuestRewarded,
        Data.Tables.GetRows<RowBeginnerQuestReward>().Where(row => row.Group == group).Select(row => (row.Condition, row.Reward)), "BeginnerQuestReward");

    /// <summary>Claims the reward for the next star of a dungeon. The player gets the rewards for stars one after the other.</summary>
    public static List<Drop> ClaimStar(this PlayMode mode, int dungeonId)
    {
        var dungeon = Data.GetWorldMap().GetDungeonStar(dungeonId);
        var star = dungeon.GetRewardableStar();
        if (star == 0)
            return [];
        dungeon.Reward(star);
        return mode.GiveDrops(Data.Tables.FindStar(dungeonId).GetReward(star), "Star");
    }

    /// <summary>Claims what the camp has gathered while the player was away.</summary>
    public static List<Drop> ClaimIdleDungeon(this LobbyMode lobby)
    {
        var camp = Data.GetLobby().GetIdleDungeon();
        if (!camp.HasReward())
            return [];
        var gathered = camp.GetAccruedItems().ConvertAll(item => new Drop(item.GetId(), item.GetAmount(), item.GetSplit(), isNew: false));
        camp.Reward();
        return lobby.Give(gathered, "Idle");
    }

    /// <summary>Claims what the camp gives for watching an advertisement.</summary>
    public static List<Drop> ClaimIdleDungeonAd(this LobbyMode lobby)
    {
        lobby.GetAdService()?.UseIdleDungeonAd();
        return lobby.Give(Data.GetLobby().GetIdleDungeon().RollAdReward(), "IdleAd");
    }

    /// <summary>Gives the player the scrap that a hero in the camp has found. After that, heroes find nothing for a while.</summary>
    public static void ClaimCampFind(this LobbyMode lobby, int scrap)
    {
        Data.GetSchedule().GetSchedule(ScheduleDataId.BaseCampHeroBubble).SetAt(Data.Now + pauseOfFinds);
        lobby.Give(ItemIds.Scrap, scrap, "BaseCamp");
    }

    /// <summary>Ends the race, in which players compete for the highest combat power, and gives the reward for the player's rank.</summary>
    public static List<Drop> ClaimRace(this LobbyMode lobby)
    {
        var race = Data.GetLobby().GetRanking();
        var (itemId, amount) = Data.Tables.FindRanking(race.GetId()).GetPrize(race.GetBot(0).GetRank());
        race.EndRace();
        return itemId == 0 ? [] : lobby.Give([new Drop { Id = itemId, Amount = amount }], "Ranking");
    }

    private static Dictionary<int, List<Drop>> ClaimSteps(
        LobbyMode lobby, int last, int reached, RecordType claimed, IEnumerable<(int Step, int DropId)> steps, string purpose)
    {
        var before = Data.GetRecord().GetRecord(claimed, 0);
        var due = steps.Where(one => one.Step > before && one.Step <= Math.Min(last, reached)).ToList();
        if (due.Count > 0)
            Data.GetRecord().SetRecord(claimed, due.Max(one => one.Step));
        return due.ToDictionary(one => one.Step, one => lobby.GiveDrops(one.DropId, purpose));
    }
}
