using static Game.Tables.Quests.RecordType;

namespace Balance.Tables;

/// <summary>A quest: the counter that has to grow, by how much, and the reward.</summary>
internal sealed record QuestPlan(int Id, RecordType Record, int Goal, params (int Item, int Amount)[] Reward);

internal static class QuestTables
{
    public static readonly (int Points, (int Item, int Amount)[] Reward)[] WeeklyRewards =
        [(10, [(Gems, 50)]), (20, [(GunTicket, 6)]), (30, [(GoldenParcel, 1)]), (40, [(GoldMedal, 2)])];

    /// <summary>The rewards of the plans for the first weeks. Each plan ends with a hero.</summary>
    public static readonly (int Group, int Done, (int Item, int Amount)[] Reward)[] BeginnerRewards =
    [
        (1, 7, [(GunTicket, 5)]), (1, 14, [(GoldenParcel, 1)]), (1, 21, [(4, 1)]),
        (2, 7, [(CrystalKey, 3)]), (2, 14, [(GoldenParcel, 1)]), (2, 21, [(3, 1)]),
    ];

    private const int RoomInTime = 501;
    private const int DungeonInTime = 502;
    private const int KillsInTime = 503;
    private const int KeptAchievements = 8;   // these have the numbers from 411 on in saves, and later ones follow them

    private static readonly QuestPlan[] guides =
    [
        // The reward of each of the first dungeons suits the next visit to the camp: companions, more of them, a star, relics, armour. Between
        // them are only quests that every player completes on the way, or the next dungeon would not count.
        new(1, ClearRoom, 1, (Scrap, 50)),
        new(2, KillMonster, 10, (Scrap, 50)),
        new(3, ClearDungeon, 1, (GunTicket, 3)),
        new(4, SummonWeapon, 6, (Scrap, 200)),
        new(5, ClearDungeon, 1, (GunTicket, 3)),
        new(6, KillMonster, 20, (Scrap, 100)),
        new(7, ClearDungeon, 1, (SilverMedal, 10), (GoldMedal, 1)),
        new(8, ClearRoom, 2, (Scrap, 100)),
        new(9, KillMonster, 20, (Scrap, 100)),
        new(10, ClearDungeon, 1, (CrystalKey, 3)),
        new(11, ClearRoom, 3, (Scrap, 100)),
        new(12, KillMonster, 10, (Scrap, 200)),
        new(13, ClearDungeon, 1, (Parcel, 3)),
        new(14, ClearRoom, 2, (Scrap, 200)),
        new(15, KillBoss, 1, (HeroCard, 15)),
        new(16, EnterSubDungeon, 1, (Scrap, 200)),
        new(17, UseThrow, 3, (Scrap, 100)),
        new(18, ClearHardStage, 1, (Scrap, 300)),
        new(19, BuyShopItem, 1, (Scrap, 100)),
        new(20, ClearDungeon, 1, (Plans, 50)),
        new(21, LevelUpWeapon, 10, (Scrap, 400)),
        new(22, ClearDungeon, 1, (GunTicket, 3)),
        new(23, KillMonster, 200, (Scrap, 400)),
        new(24, ClearDungeon, 1, (CrystalKey, 3)),
        new(25, GradeUpWeapon, 5, (Scrap, 500)),
        new(26, ClearDungeon, 1, (GoldenParcel, 1)),
        // Whoever has beaten the second boss can climb the tower. After that the first world may be over at any time, so nothing asks for
        // new dungeons any more.
        new(27, KillBoss, 1, (Gems, 100)),
        new(28, TopRoguelike, 1, (GunTicket, 10)),
        new(29, StarCount, 60, (GoldenParcel, 1)),
        new(30, StarCount, DungeonStarDataWrapper.MostStars * Curve.WorldEnd, (Gems, 100)),   // these stars open the second world
    ];

    private static readonly QuestPlan[] daily =
    [
        new(101, Login, 1, (Gems, 10)),
        new(102, ClearRoom, 10, (GunTicket, 2)),
        new(103, KillMonster, 80, (Plans, 20)),
        new(104, OpenChest, 3, (Parcel, 1)),
        new(105, LevelUpWeapon, 2, (Gems, 10)),
        new(106, ClearDungeon, 3, (CrystalKey, 1)),
        new(107, EnterSubDungeon, 2, (SilverMedal, 3)),
    ];

    private static readonly QuestPlan[] weekly =
    [
        new(201, Login, 5, (Gems, 20)),
        new(202, KillBoss, 5, (SilverMedal, 5)),
        new(203, ClearHardStage, 5, (CrystalKey, 1)),
        new(204, SummonWeapon, 60, (Plans, 20)),
    ];

    /// <summary>Each day of the first weeks asks for things that the player may not have tried yet but already can.</summary>
    private static readonly (RecordType Record, int Goal)[][][] firstWeeks =
    [
        [
            [(LevelUpWeapon, 2), (ClearDungeon, 1), (KillMonster, 50)],
            [(LevelUpWeapon, 2), (KillMonsterAreaWeapon, 30), (UsePotion, 1)],
            [(ThrowingWeaponKillMonster, 10), (ClearDungeon, 1), (BuyShopItem, 1)],
            [(LevelUpWeapon, 2), (KillMonsterBowWeapon, 30), (SpendGold, 300)],
            [(LevelUpEquip, 2), (MovingWeaponKillMonster, 20), (ClearHardStage, 1)],
            [(LevelUpRelic, 1), (KillMonsterEtcWeapon, 30), (GradeUpWeapon, 2)],
            [(KillBoss, 1), (KillMonsterPointWeapon, 100), (ClearDungeon, 1)],
        ],
        [
            [(EnterSubDungeonBigPig, 1), (OpenChest, 4), (KillBoss, 1)],
            [(EnterSubDungeonHelicopter, 1), (ThrowingWeaponKillMonster, 20), (ClearHardStage, 1)],
            [(EnterSubDungeonTreasure, 1), (OpenChest, 6), (LevelUpEquip, 3)],
            [(EnterSubDungeonBigPig, 1), (SpendGold, 1000), (KillBoss, 1)],
            [(EnterSubDungeonHelicopter, 1), (OpenChest, 8), (ClearHardStage, 2)],
            [(EnterSubDungeonTreasure, 1), (LevelUpRelic, 1), (GradeUpWeapon, 4)],
            [(EnterSubDungeon, 3), (MovingWeaponKillMonster, 40), (KillBoss, 2)],
        ],
    ];

    private static readonly QuestPlan[] beginner = [.. firstWeeks.SelectMany((week, book) => week.SelectMany((day, i) => day
        .Select((asked, place) => new QuestPlan(300 * (book + 1) + 10 * (i + 1) + place + 1, asked.Record, asked.Goal, (Gems, 10)))))];

    // A player with an hour a day reaches the fifth goal after some weeks, and the seventh after most of a year.
    private static readonly (RecordType Record, int[] Goals)[] goals =
    [
        (KillMonster, [100, 500, 2000, 8000, 30000, 100000, 300000]),
        (KillBoss, [1, 5, 20, 50, 100, 300, 1000]),
        (ClearDungeon, [5, 20, 60, 150, 400, 1000, 2500]),
        (OpenChest, [10, 50, 150, 400, 1000, 3000, 7000]),
        (LevelUpWeapon, [10, 50, 150, 400, 1000, 1500, 2000]),
        (StarCount, [15, 30, 45, 60, 90]),
        (HeroCount, [2, 4, 6, 8, 10]),
        (SummonRelic, [10, 50, 150, 300, 600, 900, 1200]),
        (KillPig, [1, 5, 15, 30, 60, 150, 400]),
        (ClearHardStage, [5, 20, 60, 150, 400, 1000, 2000]),
        (EnterSubDungeon, [5, 20, 60, 150, 300, 700, 1500]),
        (TopRoguelike, [2, 4, 6, 8, 10]),
    ];

    private static readonly QuestPlan[] achieved =
        [.. goals.SelectMany((line, i) => line.Goals.Select((goal, step) => new QuestPlan(AchievementQuest(i, step), line.Record, goal, (Gems, 10 * (step + 1)))))];

    private static readonly QuestPlan[] timed =
    [
        new(RoomInTime, ClearRoom, 1, (GunTicket, 1)),
        new(DungeonInTime, ClearDungeon, 1, (CrystalKey, 1)),
        new(KillsInTime, KillMonster, 12, (Plans, 10)),
    ];

    public static IEnumerable<QuestPlan> All =>
        [.. guides, .. daily, .. weekly, .. beginner, .. achieved, .. timed];

    public static IEnumerable<RowQuest> Quests() => All.Select(quest => new RowQuest
    {
        Id = quest.Id,
        QuestType = quest.Record,
        Condition = quest.Goal,
        Reward = DropTables.Quest + quest.Id,
        TextKey = quest.Id is RoomInTime or DungeonInTime ? "Quest_Timed" : TextKeys.First(quest.Goal == 1 ? $"Quest_{(int)quest.Record}_1" : "", $"Quest_{(int)quest.Record}"),
    });

    public static IEnumerable<RowGuideQuest> GuideQuests() => guides.Select(quest => new RowGuideQuest
    {
        Id = quest.Id,
        Next = guides.Skip(quest.Id).FirstOrDefault()?.Id ?? 0,
        QuestId = quest.Id,
        Video = quest.Record switch
        {
            KillMonster => "fight",
            KillBoss => "boss",
            UseThrow => "throw",
            _ => "None",
        },
        Texture = PictureOf(quest.Record),
        TextKey = $"GuideHint_{(int)quest.Record}",
    });

    private static int AchievementQuest(int line, int step) => (line < KeptAchievements ? 411 : 711) + 10 * line + step;

    private static string PictureOf(RecordType record) => record switch
    {
        ClearRoom => "dungeon/door-open",
        LevelUpWeapon => "camp/training-ground",
        SummonWeapon => "pickup/ticket-summon",
        UseThrow => "weapon/grenade",
        SummonEquip => "pickup/gift-small",
        Jump => "icon/dash",
        KillMonster => "monster/skeleton",
        SummonRelic => "pickup/key-crystal",
        OpenChest => "dungeon/chest-gold",
        BuyShopItem => "hero/trader",
        KillBoss => "boss/wax-king",
        EnterSubDungeon => "map/den-pig",
        ClearHardStage => "dungeon/entrance-hard",
        GradeUpWeapon => "hero/mechanic",
        TopRoguelike => "icon/tower",
        StarCount => "icon/star-on",
        _ => "map/entrance-crypt-open",
    };

    public static IEnumerable<RowDailyQuest> DailyQuests() => daily.Select((quest, i) => new RowDailyQuest { Id = i + 1, QuestId = quest.Id });

    public static IEnumerable<RowWeeklyQuest> WeeklyQuests() => weekly.Select((quest, i) => new RowWeeklyQuest { Id = i + 1, QuestId = quest.Id });

    public static IEnumerable<RowWeeklyReward> WeeklyGifts() =>
        WeeklyRewards.Select(step => new RowWeeklyReward { Condition = step.Points, Reward = DropTables.WeeklyReward + step.Points });

    public static IEnumerable<RowBeginnerQuest> BeginnerQuests() =>
        beginner.Select(quest => new RowBeginnerQuest { Group = quest.Id / 300, Day = quest.Id / 10 % 10, QuestId = quest.Id });

    public static IEnumerable<RowBeginnerQuestReward> BeginnerGifts() =>
        BeginnerRewards.Select(step => new RowBeginnerQuestReward { Group = step.Group, Condition = step.Done, Reward = DropTables.OfBook(step.Group, step.Done) });

    public static IEnumerable<RowAchievement> Achievements() => goals.SelectMany((line, i) => line.Goals.Select((_, step) => new RowAchievement
    {
        Id = i + 1,
        Step = step + 1,
        QuestId = AchievementQuest(i, step),
        Next = step + 1 < line.Goals.Length ? step + 2 : 0,
        Order = i + 1,
    }));

    /// <summary>
    /// Timed quests: one in ten rooms has one, and one in ten last stages. In the second world, where no star is given for speed, one run
    /// in five has one too.
    /// </summary>
    public static IEnumerable<RowDynamicQuest> TimedQuests() =>
    [
        .. InTime(RowDungeon.Any, DynamicQuestType.Room, 0, ItemGrade.C, 10, RoomInTime, 60),
        .. DungeonTables.Second.SelectMany(d => InTime(d, DynamicQuestType.Dungeon, d, ItemGrade.A, 20, DungeonInTime, Curve.StarSeconds(d))),
        .. DungeonTables.All.Where(d => Curve.Area(d) > 1).Select(d => DungeonTables.Stage(d, Curve.Stages(d)))
            .SelectMany(stage => InTime(1000 + stage, DynamicQuestType.Stage, stage, ItemGrade.B, 10, KillsInTime, 100)),
    ];

    // A row without a quest comes after the one with a quest.
    private static RowDynamicQuest[] InTime(int id, DynamicQuestType type, int place, ItemGrade grade, int percent, int quest, int seconds)
    {
        var nothing = new RowDynamicQuest { Id = id, Type = type, Value = place, Chance = 100 - percent };
        return [nothing with { Grade = grade, Chance = percent, QuestId = quest, LimitSec = seconds }, nothing];
    }

    public static IEnumerable<RowPlatformAchievement> PlatformAchievements() => Enum.GetValues<PlatformAchievementType>().Select(category =>
    {
        var name = $"kova.{category.ToString().ToLowerInvariant()}";
        var isAtOnce = category is PlatformAchievementType.Login or PlatformAchievementType.Tutorial;
        return new RowPlatformAchievement { Id = (int)category + 1, Category = category, Step = isAtOnce ? 0 : 1, GoogleId = name, AppleId = name };
    });

    public static IEnumerable<RowDailyAttendance> Attendance()
    {
        (int Item, int Amount)[] days =
        [
            (Gems, 60), (2, 1), (GunTicket, 4), (Plans, 60), (Gems, 60), (Key, 2), (6, 1),
            (Gems, 70), (GunTicket, 4), (Plans, 80), (Key, 3), (Gems, 90), (GunTicket, 6), (GoldenParcel, 2),
        ];
        return days.Select((gift, i) => (Day: i + 1, gift.Item, gift.Amount))
            .Append((Day: 9999, Item: HeroCard, Amount: 15)) // for a player who already has the hero
            .Select(gift => new RowDailyAttendance { Day = gift.Day, ItemId = gift.Item, Amount = gift.Amount, RewardSplit = DropGroup.Icons(gift.Amount) });
    }
}
