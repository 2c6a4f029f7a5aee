using Balance.Tables;
using static Game.Tables.Quests.RecordType;

namespace Balance.Days;

/// <summary>
/// The days of a simulated player, without the fights themselves: what he is offered, what he takes, how strong that makes him and how far he comes.
/// </summary>
internal sealed class Life
{
    private const double LobbyMinutes = 1;          // the time between two runs
    private const double SlowerThanNeeded = 1.2;    // most players look around on the way
    private const double QuickWins = 0.75;          // the share of victories that win the third star at once
    private const double PartOfEasyRun = 0.7;       // the share of the usual time that a much stronger player needs
    private const double PartOfLostRun = 0.6;
    private const int SeasonDays = 28;
    private const int Bargains = 5;
    private const int IdleTicks = 24;               // how often the camp brings something during one night
    private const int Pep = 100;
    private const int PepForRun = 20;

    private static readonly RecordType[] asksOfFirstWeek =
    [
        UsePotion, SpendGold, LevelUpEquip, LevelUpRelic, ThrowingWeaponKillMonster, MovingWeaponKillMonster,
        KillMonsterPointWeapon, KillMonsterAreaWeapon, KillMonsterBowWeapon, KillMonsterEtcWeapon,
    ];

    private static readonly List<RowStoreVIPItem> monthly = [.. StoreTables.Vip().Where(row => row.CombatRate > 0)];   // only their first month counts

    // Measured with a player who has met half of the monsters: the dungeon whose power each floor of the tower needs. The last two also need luck.
    private static readonly int[] dungeonOfFloor = [3, 5, 8, 11, 15, 25, 36, 60];

    private readonly Habit habit;
    private readonly Random luck;
    private readonly Belongings has;
    private readonly Dictionary<RecordType, int> counts = [];
    private readonly Dictionary<int, int> begun = [];   // the value of the counter at which a quest has begun
    private readonly HashSet<int> taken = [];
    private readonly SortedSet<int> slowWins = [];       // dungeons whose third star is not won yet
    private int day, guide = 1, logins, season, raceFrom, tower;
    private double sinceClear;

    public Life(Habit habit, int seed)
    {
        (this.habit, luck) = (habit, new Random(seed));
        has = new Belongings(luck) { Count = Count };
        has.ReachRank(1);
        has.Add(Drops.Draw(DropTables.NewSave, luck));
    }

    public int Top { get; private set; }

    public Belongings Has => has;

    /// <summary>What he had on first clearing each dungeon: his power, and what the next training cost and brought.</summary>
    public Dictionary<int, (int Power, int Cost, int Gain)> Cleared { get; } = [];

    /// <summary>The dungeon that took the longest, and its time in hours of play.</summary>
    public (double Hours, int Dungeon) Wall { get; private set; }

    /// <summary>How many trainings the scrap from a night of the camp could pay for, at least, until the last dungeon was cleared.</summary>
    public double TrainingsOfNight { get; private set; } = double.MaxValue;

    public void PlayDay()
    {
        day++;
        if ((day - 1) % habit.EveryDays != 0)
            return;
        logins++;
        Count(Login, 1);
        foreach (var quest in QuestTables.All.Where(quest => quest.Id is > 100 and < 200))
            Begin(quest);
        if ((day - 1) % 7 < habit.EveryDays)
        {
            foreach (var quest in QuestTables.All.Where(quest => quest.Id is > 200 and < 300))
                Begin(quest);
        }
        TakeGifts();
        var minutes = habit.Minutes - PlayRun();
        minutes -= PlaySideRuns(minutes);
        while (minutes > 0)
            minutes -= PlayRun();
        has.Spend();
    }

    private static double MinutesOf(int dungeon) => (Curve.RunSeconds(dungeon) * SlowerThanNeeded / 60) + LobbyMinutes;

    /// <summary>The chance to win a dungeon, as measured in whole careers with one retry in each run: see docs/balance.md.</summary>
    private double ChanceIn(int dungeon)
    {
        var ratio = has.Power / (double)Math.Max(1, Curve.Need(dungeon));
        return Curve.Need(dungeon) < 100 ? 0.95 : Math.Clamp(0.95 + ((ratio - 1) * (ratio > 1 ? 0.3 : Curve.Area(dungeon) < 4 ? 1 : 2)), 0.05, 0.98);
    }

    private void TakeGifts()
    {
        var gifts = QuestTables.Attendance().Where(row => row.Day < 100).ToList();
        var gift = gifts[(logins - 1) % gifts.Count];
        has.Add(gift.ItemId, gift.Amount);
        has.Add(Gems, 10);   // the first daily gift of the shop
        has.Add(CrystalKey, 2);   // a free relic every half day
        BuyBargains();
        if (has.Rank >= 4 && day > 1)
        {
            has.Spend();
            var scrap = has.Has(Scrap);
            for (var tick = 0; tick < IdleTicks; tick++)
                has.Add(Drops.Draw(DropTables.IdleCamp, luck));
            if (has.NextTraining > 0 && Top < Curve.Dungeons)
                TrainingsOfNight = Math.Min(TrainingsOfNight, (has.Has(Scrap) - scrap) / (double)has.NextTraining);
        }
        if (day > 1)
        {
            // Each probe needs a hero who is not played.
            foreach (var probe in SideTables.Probes().Where(probe => probe.ConditionDungeon <= Top).Reverse().Take(has.Heroes - 1))
                has.Add(Drops.Draw(probe.DropId, luck));
        }
        if (has.Rank >= 6 && habit.BuysPasses)
        {
            has.PowerOfPasses = monthly.Sum(row => row.CombatRate);
            has.Add(monthly.Select(row => (row.ItemId, row.Amount)));
            for (var run = 0; run < Pep / PepForRun; run++)
                has.Add(Drops.Draw(DungeonTables.QuickReward + Top, luck));
        }
        if (has.Rank >= 7 && luck.Next(8) == 0)   // the prize from the second level of the wheel on
            has.Add(Drops.Draw(DropTables.FortuneGems, luck));
    }

    // Buys the bargains that cost scrap, because the simulated player has no better use for it.
    private void BuyBargains()
    {
        var shelf = StoreTables.RandomShelf().Where(row => !row.Free).ToList();
        for (var offer = 0; offer < Bargains; offer++)
        {
            var row = Drops.Pick(shelf, row => row.Chance, luck);
            if (row.CostItemId == Scrap && has.Pay(Scrap, row.Cost))
                has.Add(row.ItemId, row.Amount);
        }
    }

    // Plays the side runs with the two tickets a day for each kind, always the highest step.
    private double PlaySideRuns(double most)
    {
        var minutes = 0.0;
        foreach (var kind in SideRun.All.Where(run => run.Rank <= has.Rank).GroupBy(run => run.Kind))
        {
            var run = kind.MaxBy(run => run.Tier)!;
            for (var ticket = 0; ticket < 2 && minutes < most; ticket++, minutes += 2)
            {
                has.Add(Drops.Draw(DungeonTables.QuickReward + run.Id, luck));
                Count(EnterSubDungeon, 1);
            }
        }
        if (has.Rank >= 9 && minutes < most && has.Pay(Key, 1))
        {
            tower = Math.Max(tower, dungeonOfFloor.Count(dungeon => has.Power >= Curve.Need(dungeon)));
            counts[TopRoguelike] = tower;
            minutes += 2 * tower;
        }
        return minutes;
    }

    private double PlayRun()
    {
        has.Spend();
        var next = Math.Min(Curve.Dungeons, Top + 1);
        // The second world opens only with all stars of the first.
        var goesBack = Top == Curve.WorldEnd && slowWins.Count > 0;
        var dungeon = goesBack ? slowWins.Min : Top > 0 && ChanceIn(next) < 0.5 ? Top : next;
        var isWon = luck.NextDouble() < ChanceIn(dungeon);
        var part = isWon ? 1 : PartOfLostRun;
        var (fights, minutes) = (Curve.Stages(dungeon) * Curve.Fights(dungeon), part * MinutesOf(dungeon) * (goesBack ? PartOfEasyRun : 1));
        has.Add(Scrap, (int)(part * Curve.RunScrap(dungeon)));
        Count(ClearRoom, (int)(part * fights));
        Count(KillMonster, (int)(part * fights * Curve.Monsters(dungeon)));
        Count(OpenChest, Curve.Stages(dungeon) - (isWon ? 0 : 1));
        Count(UseThrow, 3);
        Count(BuyShopItem, 1);
        Count(GradeUpWeapon, 1);
        foreach (var inPassing in asksOfFirstWeek)
            Count(inPassing, 10);
        Count(ClearHardStage, isWon ? 1 : 0);
        sinceClear += minutes;
        if (isWon)
            Win(dungeon);
        TakeRewards();
        return minutes;
    }

    private void Win(int dungeon)
    {
        Count(ClearDungeon, 1);
        if (Curve.IsBoss(dungeon))
        {
            Count(KillBoss, 1);
            has.Add(Drops.Pick([.. Armour.Of(Curve.Area(dungeon) > 5 ? ItemGrade.A : ItemGrade.B)], _ => 1, luck), 1);
        }
        if (slowWins.Remove(dungeon))
            WinStar(dungeon, 3);
        if (dungeon <= Top)
            return;
        Cleared[dungeon] = (has.Power, has.NextTraining, has.NextPower);
        if (sinceClear / 60 > Wall.Hours)
            Wall = (sinceClear / 60, dungeon);
        (Top, sinceClear) = (dungeon, 0);
        has.ReachRank(Curve.Rank(Top));
        if (dungeon > Curve.WorldEnd)
            return;   // the second world has no stars
        WinStar(dungeon, 1);
        WinStar(dungeon, 2);
        if (luck.NextDouble() < QuickWins)
            WinStar(dungeon, 3);
        else
            slowWins.Add(dungeon);
    }

    private void WinStar(int dungeon, int star)
    {
        has.Add(Drops.Draw(DungeonTables.StarReward(dungeon, star), luck));
        Count(StarCount, 1);
    }

    private void TakeRewards()
    {
        counts[HeroCount] = has.Heroes;
        foreach (var quest in QuestTables.All)
        {
            var isOpen = quest.Id switch
            {
                < 100 => quest.Id == guide,
                < 200 => has.Rank >= 3,
                < 300 => has.Rank >= 3,
                < 400 => has.Rank >= 4 && (quest.Id / 10) - 30 <= logins,
                < 700 => false,
                _ => true,
            };
            if (!isOpen || taken.Contains(quest.Id) || counts.GetValueOrDefault(quest.Record) - begun.GetValueOrDefault(quest.Id) < quest.Goal)
                continue;
            taken.Add(quest.Id);
            has.Add(quest.Reward);
            if (quest.Id != guide)
                continue;
            guide++;
            if (QuestTables.All.FirstOrDefault(one => one.Id == guide && one.Id < 100) is { } following)
                Begin(following);
        }
        TakeSeason();
        TakeFunds();
        var race = RankTables.Rankings().Last(row => row.ComabatMin <= raceFrom);
        if (has.Power - raceFrom < race.Goal)
            return;
        raceFrom += race.Goal;
        has.Add(race.ItemIdRank2, race.AmountRank2);
    }

    private void TakeSeason()
    {
        if ((day - 1) / SeasonDays != season)
        {
            season = (day - 1) / SeasonDays;
            taken.RemoveWhere(id => id is > 10000 and < 20000);
            begun[10000] = counts.GetValueOrDefault(KillMonster);
        }
        var points = counts.GetValueOrDefault(KillMonster) - begun.GetValueOrDefault(10000);
        foreach (var step in StoreTables.Pass().Where(row => row.Step > 0 && (row.Layer == BattlePassLayer.Free || (habit.BuysPasses && row.Layer == BattlePassLayer.IAP))))
        {
            var needed = StoreTables.Pass().Where(row => row.Layer == step.Layer && row.Step < step.Step).Sum(row => row.Exp);
            if (points >= needed && taken.Add(10000 + step.Id))
                has.Add(step.ItemId, step.Amount);
        }
    }

    private void TakeFunds()
    {
        foreach (var step in StoreTables.Funds().Where(step => step.IsFree))
        {
            var reached = step.Category switch
            {
                FundCategory.Dungeon => Top,
                FundCategory.SummonWeaponLevel => has.SummonLevel,
                FundCategory.BaseCampLevel => has.Rank,
                FundCategory.RelicCollection => has.Relics,
                _ => tower,
            };
            if (reached >= step.Exp && taken.Add(20000 + step.Id))
                has.Add(step.ItemId, step.Amount);
        }
    }

    private void Begin(QuestPlan quest)
    {
        taken.Remove(quest.Id);
        begun[quest.Id] = QuestInfoDataWrapper.IsBestValue(quest.Record) ? 0 : counts.GetValueOrDefault(quest.Record);
    }

    private void Count(RecordType record, int times) => counts[record] = counts.GetValueOrDefault(record) + times;
}
