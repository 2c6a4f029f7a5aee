namespace Game.Play;

/// <summary>
/// What the player has earned becomes his when he claims it. It is marked first, so that nothing can give it twice. Each claim
/// answers what it has brought; nothing when it was not due.
/// </summary>
public static class Claims
{
    private static readonly TimeSpan pauseOfFinds = TimeSpan.FromMinutes(30);

    private static DataBase Data => DataBase.Current;

    /// <summary>
    /// One of the book of quests, or of the one for beginners. Those of the day and the week move the week's bar on, and an achievement
    /// goes on to its next step.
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

    /// <summary>What the guide's quest brings goes home at once, also from a run.</summary>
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

    /// <summary>A step of the week's bar, and those before it. Answers what each has brought.</summary>
    public static Dictionary<int, List<Drop>> ClaimWeek(this LobbyMode lobby, int step) => ClaimSteps(
        lobby, step, Data.GetRecord().GetRecord(RecordType.WeeklyExp, 0), RecordType.WeeklyRewarded,
        Data.Tables.GetRows<RowWeeklyReward>().Select(row => (row.Condition, row.Reward)), "Weekly");

    /// <summary>A step of a book for beginners, and those before it. Answers what each has brought.</summary>
    public static Dictionary<int, List<Drop>> ClaimBeginnerBook(this LobbyMode lobby, int group, int step) => ClaimSteps(
        lobby, step, Data.GetQuest().CountRewardedBeginnerQuests(group), RecordType.BeginnerQuestRewarded,
        Data.Tables.GetRows<RowBeginnerQuestReward>().Where(row => row.Group == group).Select(row => (row.Condition, row.Reward)), "BeginnerQuestReward");

    /// <summary>The next star of a dungeon that has not been paid.</summary>
    public static List<Drop> ClaimStar(this PlayMode mode, int dungeonId)
    {
        var dungeon = Data.GetWorldMap().GetDungeonStar(dungeonId);
        var star = dungeon.GetRewardableStar();
        if (star == 0)
            return [];
        dungeon.Reward(star);
        return mode.GiveDrops(Data.Tables.FindStar(dungeonId).GetReward(star), "Star");
    }

    /// <summary>What the camp has gathered while the player was away.</summary>
    public static List<Drop> ClaimIdleDungeon(this LobbyMode lobby)
    {
        var camp = Data.GetLobby().GetIdleDungeon();
        if (!camp.HasReward())
            return [];
        var gathered = camp.GetAccruedItems().ConvertAll(item => new Drop(item.GetId(), item.GetAmount(), item.GetSplit(), isNew: false));
        camp.Reward();
        return lobby.Give(gathered, "Idle");
    }

    /// <summary>What the camp gathers at once for whoever has watched an advertisement.</summary>
    public static List<Drop> ClaimIdleDungeonAd(this LobbyMode lobby)
    {
        lobby.GetAdService()?.UseIdleDungeonAd();
        return lobby.Give(Data.GetLobby().GetIdleDungeon().RollAdReward(), "IdleAd");
    }

    /// <summary>What a hero has found about the camp. The next one takes his time.</summary>
    public static void ClaimCampFind(this LobbyMode lobby, int scrap)
    {
        Data.GetSchedule().GetSchedule(ScheduleDataId.BaseCampHeroBubble).SetAt(Data.Now + pauseOfFinds);
        lobby.Give(ItemIds.Scrap, scrap, "BaseCamp");
    }

    /// <summary>Ends the race for power, which pays for the player's place.</summary>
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
