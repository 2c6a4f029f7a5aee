namespace Game.Tests.Data;

/// <summary>Tests records, quests, unlocks and the race, which go on while the player plays.</summary>
public sealed class ProgressTests : NewPlayerTests
{
    private static readonly TimeSpan oneDay = TimeSpan.FromDays(1);

    private RecordDataWrapper Records => Save.GetRecord();

    [Test]
    public void Quests_count_from_their_day_and_achievements_from_the_beginning()
    {
        var (daily, step) = (FindQuest(RecordType.KillMonster, Save.Tables.GetRows<RowDailyQuest>().Select(row => row.QuestId)), Save.Tables.GetRows<RowAchievement>().First());
        Records.SetRecord(RecordType.KillMonster, 120);
        Records.SetRecord(RecordType.WeeklyExp, 50);
        Records.SetRecord(RecordType.WeeklyRewarded, 40);
        Assert.That(Save.GetQuest().GetQuest(daily).GetProgress(), Is.EqualTo(120));
        Save.GetQuest().GetQuest(daily).Reward();
        var weekly = Save.Tables.GetRows<RowWeeklyQuest>().Select(row => row.QuestId).First();
        Save.GetQuest().GetQuest(weekly).Reward();
        LetPass(oneDay);
        Save.RefreshOnLogin();
        Records.AddRecord(RecordType.KillMonster, 5);
        var quest = Save.GetQuest().GetQuest(daily);
        Save.RefreshOnLogin();   // the player comes back on the same day
        Assert.That((quest.GetProgress(), quest.IsRewarded(), Records.GetRecord(RecordType.WeeklyExp, 0)), Is.EqualTo((5, false, 50)));
        Assert.That(Save.GetQuest().GetQuest(weekly).IsRewarded());
        LetPass(oneDay * 7);
        Save.RefreshOnLogin();
        Assert.That(Save.GetQuest().GetQuest(weekly).IsRewarded(), Is.False);
        Assert.That((Records.GetRecord(RecordType.WeeklyExp, 0), Records.GetRecord(RecordType.WeeklyRewarded, 0)), Is.EqualTo((0, 0)));

        var type = Save.Tables.FindQuest(step.QuestId).QuestType;
        Assert.That(Save.GetQuest().GetQuest(step.QuestId).GetProgress(), Is.EqualTo(Records.GetRecord(type, 0)));
        var heroes = FindQuest(RecordType.HeroCount, Save.Tables.GetRows<RowAchievement>().Select(row => row.QuestId));
        Assert.That(Save.GetQuest().GetQuest(heroes).GetProgress(), Is.EqualTo(1), "the player begins with one");
        Save.GetAchievement().GetAchievement(step.Id).NextStep();
        Assert.That(Save.GetAchievement().GetAchievement(step.Id).GetStep(), Is.EqualTo(step.Next));
    }

    [Test]
    public void Each_morning_brings_the_advertisements_back_and_counts_as_a_visit()
    {
        RecordType[] ads = [RecordType.AdsHelicopter, RecordType.AdsBigPig, RecordType.AdsTreasure, RecordType.AdsDungeonChest, RecordType.AdsIdleDungeon];
        var visits = Records.GetRecord(RecordType.Login, 0);
        foreach (var ad in ads)
            Records.SetRecord(ad, 0);
        Save.RefreshOnLogin();
        Assert.That(ads.Select(ad => Records.GetRecord(ad, 0)), Is.All.Zero);
        LetPass(oneDay);
        Save.RefreshOnLogin();
        Assert.That(ads.Select(ad => Records.GetRecord(ad, 0)), Is.All.Positive);
        Assert.That(Records.GetRecord(RecordType.Login, 0), Is.EqualTo(visits + 1));
    }

    [Test]
    public void A_quest_that_asks_for_something_else_since_an_update_counts_from_now()
    {
        var id = FindQuest(RecordType.KillMonster, Save.Tables.GetRows<RowDailyQuest>().Select(row => row.QuestId));
        Records.SetRecord(RecordType.KillMonster, 3);
        Save.GetQuest().GetQuest(id).SetStartProgress(500);   // the quest has begun at a value of another record, which was higher
        Assert.That(Save.GetQuest().GetQuest(id).GetProgress(), Is.Zero);
        Records.AddRecord(RecordType.KillMonster, 2);
        Assert.That(Save.GetQuest().GetQuest(id).GetProgress(), Is.EqualTo(2));
    }

    [Test]
    public void The_guide_shows_a_quest_until_it_is_claimed()
    {
        var first = Save.GetQuest().GetCurrentGuideQuest();
        Records.AddRecord(Save.Tables.FindQuest(first.GetId()).QuestType, first.GetGoal());
        Assert.That((Save.GetQuest().GetCurrentGuideQuest().GetId(), first.IsRewardable()), Is.EqualTo((first.GetId(), true)));
        first.Reward();
        Assert.That(Save.GetQuest().GetCurrentGuideQuest().GetId(), Is.Not.EqualTo(first.GetId()));
        foreach (var row in Save.Tables.GetRows<RowGuideQuest>())
        {
            Records.AddRecord(Save.Tables.FindQuest(row.QuestId).QuestType, 100_000);
            Save.GetQuest().GetQuest(row.QuestId).SetStartProgress(0);
            Save.GetQuest().GetQuest(row.QuestId).Reward();
        }
        Assert.That(Save.GetQuest().GetCurrentGuideQuest().IsValid(), Is.False, "the guide is finished");
    }

    [Test]
    public void Who_has_every_star_and_floor_already_comes_to_the_end_of_the_guide()
    {
        Records.SetRecord(RecordType.StarCount, DungeonStarDataWrapper.MostStars * Save.Tables.GetRows<RowStar>().Count());
        Records.SetRecord(RecordType.TopRoguelike, 100);
        while (Save.GetQuest().GetCurrentGuideQuest() is var quest && quest.IsValid())
        {
            var type = Save.Tables.FindQuest(quest.GetId()).QuestType;
            if (!QuestInfoDataWrapper.IsBestValue(type))
                Records.AddRecord(type, quest.GetGoal());
            Assert.That(quest.IsRewardable(), $"quest {quest.GetId()} of {type}: {quest.GetProgress()} of {quest.GetGoal()}");
            quest.Reward();
        }
        Records.SetRecord(RecordType.TopRoguelike, 0);
        Assert.That(Save.GetQuest().GetCurrentGuideQuest().IsValid(), Is.False, "a new week in the tower brings no quest back");
    }

    /// <summary>Follows a player who does everything at once that needs no new dungeon. Nobody can come to a quest earlier.</summary>
    [Test]
    public void The_guide_never_asks_for_what_cannot_be_done_yet_or_any_more()
    {
        const int BossEvery = 6;
        var (top, last) = (0, Save.Tables.GetRows<RowStar>().Max(row => row.Id));
        for (var row = Save.Tables.FindGuideQuest(1); row.IsValid(); row = Save.Tables.FindGuideQuest(row.Next))
        {
            var quest = Save.Tables.FindQuest(row.QuestId);
            var rank = Save.Tables.GetRows<RowOperationRank>().TakeWhile(rank => rank.Dungeon <= top).Count() + 1;
            OperationRankUnlock? place = quest.QuestType switch
            {
                RecordType.SummonWeapon => OperationRankUnlock.Summon,
                RecordType.EnterSubDungeon => OperationRankUnlock.SubDungeon,
                RecordType.TopRoguelike => OperationRankUnlock.Roguelike,
                _ => null,
            };
            Assert.That(place == null || Save.Tables.FindUnlock(place.Value).Level <= rank, $"quest {quest.Id}: {place} is closed after dungeon {top}");
            top = quest.QuestType switch
            {
                RecordType.ClearDungeon => top + quest.Condition,
                RecordType.KillBoss => ((top / BossEvery) + quest.Condition) * BossEvery,
                _ => top,
            };
            // Other players come to the quest later, when they may have beaten two more bosses.
            Assert.That(quest.QuestType != RecordType.ClearDungeon || top + (2 * BossEvery) <= last, $"quest {quest.Id} asks for dungeons that do not exist");
            Assert.That(quest.QuestType != RecordType.StarCount || quest.Condition <= last * DungeonStarDataWrapper.MostStars, $"quest {quest.Id}");
        }
    }

    [Test]
    public void Floors_that_were_climbed_in_another_week_have_earned_their_reward()
    {
        var tower = FindQuest(RecordType.TopRoguelike, Save.Tables.GetRows<RowAchievement>().Select(row => row.QuestId));
        foreach (var (floor, best) in new[] { (7, 7), (3, 7), (8, 8) })
        {
            Records.SetRecord(RecordType.TopRoguelike, floor);
            LetPass(oneDay * 8);
            Save.RefreshOnLogin();
            Assert.That((Records.GetRecord(RecordType.TopRoguelike, 0), Save.GetQuest().GetQuest(tower).GetProgress()), Is.EqualTo((0, best)));
        }
    }

    [TestCase(20, 0, 10, 30, 0, Description = "what is missing comes at once")]
    [TestCase(20, 0, 9, 20, 9, Description = "less is stored")]
    [TestCase(20, 3, -5, 18, 0, Description = "stored ones are spent first")]
    [TestCase(99, 0, -1, 29, 0, Description = "no more than fit have grown")]
    [TestCase(5, 0, -10, -5, 0)]
    public void Action_points_grow_back_and_others_are_stored_beside_them(int intervals, int stored, int change, int grown, int left)
    {
        var configs = Configs.Current;
        Configs.Current = new Configs { maxActionPoint = 30, actionPointRegenSec = 600 };
        try
        {
            var data = new ActionPointData { amount = stored, checkAt = Save.Now.AddSeconds(-600 * intervals).Ticks };
            var points = new ActionPointDataWrapper(data);
            if (change > 0)
                points.AddActionPoint(change);
            else
                points.UseActionPoint(-change);
            Assert.That((points.GetActionPoint(), data.amount), Is.EqualTo((grown + left, left)));
            Assert.That(points.GetSecondsToNext(), Is.EqualTo(600));
        }
        finally
        {
            Configs.Current = configs;
        }
    }

    [Test]
    public void A_timer_passes_at_its_time_and_a_counter_never_falls_below_nothing()
    {
        var timer = Save.GetSchedule().GetSchedule(ScheduleDataId.AdFree);
        Assert.That((timer.IsUnset(), timer.IsPassed()), Is.EqualTo((true, true)));
        timer.SetAt(Save.Now.AddSeconds(90.9));
        Assert.That((timer.IsPassed(), timer.GetRemainSeconds()), Is.EqualTo((false, 90)));
        LetPass(TimeSpan.FromSeconds(95));
        Assert.That((timer.IsPassed(), timer.GetRemainSeconds()), Is.EqualTo((true, 0)));

        Assert.That(Records.GetRecord(RecordType.Walk, 5), Is.EqualTo(5));
        Records.AddRecord(RecordType.Walk, -10);
        Assert.That(Records.GetRecord(RecordType.Walk, 5), Is.Zero);
    }

    [Test]
    public void A_higher_rank_unlocks_more_and_new_guns_join_at_the_level_of_their_band()
    {
        var rank = Save.GetOperationRank();
        var gun = Save.Tables.FindRow<RowOperationRankUnlock>(row => row.Category == OperationRankUnlock.Weapon && row.Level > 1);
        var kind = Save.Tables.FindWeaponNew(gun.Value).SubCategory;
        var other = WeaponNewQueries.GetWeaponsByCategory(Save.Tables, WeaponCategory.Fixed)
            .First(row => row.SubCategory == kind && row.Id != gun.Value && Save.Tables.FindItem(row.Id).ItemGrade <= ItemGrade.A);
        Assert.That(rank.IsUnlocked(OperationRankUnlock.Roguelike), Is.False);
        Inventory.AddItem(other.Id, 1);
        Inventory.FindItem(other.Id).SetLevel(6);
        rank.TrainWeaponBand(kind, ItemGrade.A);
        Assert.That(Inventory.GetLevel(other.Id), Is.EqualTo(7));
        while (rank.GetLevel() < gun.Level)
            rank.LevelUp();
        Assert.That((Inventory.GetAmount(gun.Value), Inventory.GetLevel(gun.Value)), Is.EqualTo((1, 7)));

        for (var i = 0; i < 100; i++)
            rank.LevelUp();
        Assert.That(rank.GetLevel(), Is.EqualTo(Save.Tables.GetRows<RowOperationRank>().Max(row => row.Level) + 1), "the last rank");
        Assert.That((rank.IsUnlocked(OperationRankUnlock.Roguelike), rank.WeaponLevelCap), Is.EqualTo((true,
            Save.Tables.FindRows<RowOperationRankUnlock>(row => row.Category == OperationRankUnlock.WeaponLevel).Max(row => row.Value))));
    }

    [Test]
    public void Rivals_play_on_while_nobody_looks_until_one_reaches_the_goal()
    {
        Records.SetRecord(RecordType.CombatRate, 12_345);
        var race = Lobby.GetRanking();
        Assert.That(race.GetState(), Is.EqualTo(RankingState.Ready));
        race.StartRace();
        Assert.That((race.GetStart(), race.GetBots().Count(), race.GetBot(0).IsPlayer()), Is.EqualTo((12_300, 7, true)));
        race.GetBot(2).SetRating(race.GetBot(1).GetCurrentRating());   // two rivals share a place
        CheckPlaces();
        Records.SetRecord(RecordType.CombatRate, 12_301);
        CheckPlaces();
        race.ClearChangeRank();
        var place = race.GetBot(0).GetRank();
        Records.SetRecord(RecordType.CombatRate, race.GetGoal() - 1);
        CheckPlaces();
        CheckPlaces();   // the new place is announced until the player has seen it
        Assert.That(race.GetChangeRank(), Is.EqualTo(place - 1).And.Positive);
        Records.SetRecord(RecordType.CombatRate, 12_345);
        for (var day = 0; day < 300 && race.GetState() == RankingState.Doing; day++)
        {
            LetPass(oneDay);
            CheckPlaces();
        }
        Assert.That(race.GetState(), Is.EqualTo(RankingState.End));
        Assert.That(race.GetBots().Max(bot => bot.GetCurrentRating()), Is.EqualTo(race.GetGoal()));
        race.EndRace();
        Assert.That(race.GetState(), Is.EqualTo(RankingState.Locked));
        race.ReleaseHold();
        Assert.That(race.GetState(), Is.EqualTo(RankingState.Ready));

        void CheckPlaces()
        {
            race.Advance();
            var bots = race.GetBots().ToList();
            Assert.That(bots.Select(bot => bot.GetRank()), Is.EqualTo(bots.Select(bot => bots.Count(other => other.GetCurrentRating() > bot.GetCurrentRating()) + 1)));
        }
    }

    [Test]
    public void A_change_of_clothes_wins_no_race()
    {
        const int Power = 15_000;
        var (race, worn) = (Lobby.GetRanking(), Lobby.GetEquipment());
        while (!Save.GetOperationRank().IsUnlocked(OperationRankUnlock.Equip))
            Save.GetOperationRank().LevelUp();
        foreach (var armour in new[] { 5105, 5205, 5305, 5405 })   // new pieces are put on at once
            Inventory.AddNewItem(armour, 0);
        var clothes = worn.GetEquippedUids().ToList();
        var combat = clothes.Sum(uid => Inventory.FindItemByUid(uid).GetCombat());
        foreach (var uid in clothes)
            worn.SetEquipped(Save.Tables.FindEquipment(Inventory.FindItemByUid(uid).GetId()).Category, 0);
        Records.SetRecord(RecordType.CombatRate, Power);
        race.StartRace();
        foreach (var uid in clothes)
            worn.SetEquipped(Save.Tables.FindEquipment(Inventory.FindItemByUid(uid).GetId()).Category, uid);
        Records.AddRecord(RecordType.CombatRate, combat);
        race.Advance();
        Assert.That((race.GetGoal() - race.GetStart() < combat, race.GetState(), race.GetStart()), Is.EqualTo((true, RankingState.Doing, (Power + combat) / 100 * 100)));
    }

    [Test]
    public void Rivals_play_after_their_sleep_and_not_a_day_later_or_earlier()
    {
        const float LongestPause = 1.4f;   // the longest pause between two games, compared with an even share of the day
        Records.SetRecord(RecordType.CombatRate, 100);   // the player is so weak that no rival has to catch up
        var race = Lobby.GetRanking();
        for (var hour = 0; hour < 24; hour++)
        {
            race.StartRace();
            foreach (var bot in race.GetBots().Skip(1))
            {
                var (row, at) = (Save.Tables.FindBot(bot.GetRowId()), bot.GetNextAt());
                var sleep = (row.SleepEndHour - row.SleepStartHour + 24) % 24;
                Assert.That(row.IsSleeping(at.Hour), Is.False, $"{row} plays at {at}");
                Assert.That((at - Save.Now).TotalHours, Is.Positive.And.LessThan((24f / row.DailySession * LongestPause) + sleep + 1), $"{row} at {Save.Now}");
            }
            LetPass(TimeSpan.FromHours(1));
        }
    }

    /// <summary>A stronger player gains less each day; docs/balance.md has the numbers.</summary>
    [TestCase(4_000, 450)]
    [TestCase(11_000, 250)]
    [TestCase(17_000, 160)]
    [TestCase(26_000, 65)]
    public void Whoever_plays_an_hour_a_day_wins_some_races_and_not_all(int power, int perDay)
    {
        const int Races = 60;
        var race = Lobby.GetRanking();
        var won = 0;
        for (var i = 0; i < Races; i++)
        {
            Records.SetRecord(RecordType.CombatRate, power + i);
            race.StartRace();
            Records.AddRecord(RecordType.CombatRate, perDay * i / Races);   // the races begin at different times of the first evening
            for (race.Advance(); race.GetState() == RankingState.Doing; race.Advance())
            {
                LetPass(oneDay);
                race.Advance();
                Records.AddRecord(RecordType.CombatRate, perDay);
            }
            won += race.GetBot(0).GetRank() == 1 ? 1 : 0;
        }
        Assert.That(won, Is.InRange(Races / 6, Races * 5 / 6));
    }

    private int FindQuest(RecordType type, IEnumerable<int> quests) => quests.First(id => Save.Tables.FindQuest(id).QuestType == type);
}
