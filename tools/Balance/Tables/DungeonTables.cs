using static Balance.Curve;

namespace Balance.Tables;

/// <summary>The sixty dungeons, with entries, stages, required power, stars, quick runs and pigs.</summary>
internal static class DungeonTables
{
    public const int HardReward = 21000;
    public const int QuickReward = 44000;

    private const int QuickRunPep = 20;

    private static readonly DungeonType[] typeByPlace =
        [DungeonType.Bridge, DungeonType.Scroll, DungeonType.Bridge, DungeonType.Helicopter, DungeonType.Scroll, DungeonType.Boss];

    public static IEnumerable<int> First => Enumerable.Range(1, WorldEnd);

    public static IEnumerable<int> Second => Enumerable.Range(WorldEnd + 1, Curve.Dungeons - WorldEnd);

    public static IEnumerable<int> All => First.Concat(Second);

    /// <summary>The id of a stage: 10 × (dungeon − 1) + 1, 2 or 3.</summary>
    public static int Stage(int d, int number) => 10 * (d - 1) + number;

    public static IEnumerable<RowDungeon> Dungeons(IEnumerable<int> dungeons) => dungeons.Select(d => new RowDungeon
    {
        Id = d,
        Area = Area(d),
        WorldType = d > WorldEnd ? WorldType.World2 : WorldType.World1,
        DungeonType = typeByPlace[Place(d) - 1],
        DungeonSubType = DungeonSubType.Thema1 + (Area(d) - 1) % 5,
        ConditionDungeon = d > WorldEnd ? WorldEnd : d - 1,
        NextDungeon = d < Curve.Dungeons ? d + 1 : 0,
        WorldMapName = $"DungeonName_World_{Area(d)}_{Place(d)}",
        StartStage = Stage(d, 1),
        EndStage = Stage(d, Stages(d)),
        DamageUp = DamageUp(d),
        HealthUp = HealthUp(d),
        TrapDamageUp = TrapDamageUp(d),
        CostItemId = Pep,
        Cost = QuickRunPep,
    });

    /// <summary>The areas of the second world. Only these open one after another.</summary>
    public static IEnumerable<RowDungeonArea> Areas() => Enumerable.Range(6, 5).Select(area => new RowDungeonArea
    {
        Area = area,
        FirstDungeon = 6 * area - 5,
        Condition = area > 6 ? area - 1 : 0,
        Next = area < 10 ? area + 1 : 0,
    });

    public static IEnumerable<RowDungeonCombat> Combat() => All.Select(d => Combat(d, d)).Concat(SideRun.All.Select(run => Combat(run.Id, run.Dungeon)));

    public static IEnumerable<object> FirstStages() => First.SelectMany(StageRows).Select(stage => new Joined(stage, new RowDifficult
    {
        Id = stage.Id,
        DamageUp = 0.1f * (stage.Id % 10 - 2),
        HealthUp = 0.1f * (stage.Id % 10 - 2),
    }));

    public static IEnumerable<RowStage> SecondStages() => Second.SelectMany(StageRows);

    public static IEnumerable<RowStar> Stars() => First.Select(d => new RowStar
    {
        Id = d,
        StarSec = StarSeconds(d),
        Reward1 = StarReward(d, 1),
        Reward2 = StarReward(d, 2),
        Reward3 = StarReward(d, 3),
        Focus = IsBoss(d),
    });

    public static int StarReward(int d, int star) => 30000 + 10 * d + star;

    /// <summary>A quick run gives what a run brings home: its scrap, and a locked chest for each stage.</summary>
    public static IEnumerable<RowQuickDungeon> QuickRuns() => All.Select(d => new RowQuickDungeon
    {
        DungeonId = d,
        DropId1 = QuickReward + d,
        DropId2 = DropTables.LockedChest,
        DropId3 = DropTables.LockedChest,
        DropId4 = Stages(d) > 2 ? DropTables.LockedChest : 0,
        Condition = d,
    }).Concat(SideRun.All.Select(run => new RowQuickDungeon { DungeonId = run.Id, DropId1 = QuickReward + run.Id }));

    public static IEnumerable<RowTreasurePig> Pigs() => All.Select(d => new RowTreasurePig
    {
        Id = d,
        Floor = 1,
        Path = Area(d) > 5 ? "Monster/feast/treasure-pig" : "Monster/treasure-pig",
        Health = 2 * HealthUp(d),
        MoveSpeed = 2500,
        PerDamage = HealthUp(d) / 5,
        DropPerDamage = DropTables.PigHit + Area(d),
        Tick = 1000,
        DropTick = DropTables.PigHit + Area(d), // so that the pig leaves something behind even if it escapes
        Drop = DropTables.PigEnd + Area(d),
        ChanceMonster = 30,
        ChanceTrap = 30,
        ChanceChest = d == 1 ? 1000 : 100, // every player meets the first one
        SecMinMonster = 3,
        SecMaxMonster = 8,
        SecMinTrap = 3,
        SecMaxTrap = 8,
        SecMinChest = 3,
        SecMaxChest = 8,
        PortalSec = 10, // with its run before that, the pig stays for twelve seconds
    }).Concat(SideRun.All.Where(run => run.Kind == DungeonSubType.BigPig).Select(run => new RowTreasurePig
    {
        Id = run.Id,
        Floor = 1,
        Path = Area(run.Dungeon) > 5 ? "Monster/feast/treasure-pig-big" : "Monster/treasure-pig-big",
        Type = MonsterType.Elite,
        Health = 10 * HealthUp(run.Dungeon), // a minute of hitting it
        PerDamage = HealthUp(run.Dungeon) / 10,
        DropPerDamage = DropTables.BigPigHit + run.Tier,
        Tick = 5000,
        DropTick = DropTables.BigPigHit + run.Tier,
        Drop = DropTables.BigPigHit + run.Tier,
    }));

    private static RowDungeonCombat Combat(int id, int d)
    {
        var (points, hits) = (BreakPoints(d), MonsterAttack(d));
        return new RowDungeonCombat
        {
            Id = id,
            RecommendCombat = Need(d),
            DiffHighCap = points[0],
            DiffVeryHard = points[1],
            DiffHard = points[2],
            DiffEasy = points[4],
            DiffVeryEasy = points[5],
            DiffLowCap = points[6],
            PlayerAtkHighCap = PlayerAttack[0],
            PlayerAtkVeryHard = PlayerAttack[1],
            PlayerAtkHard = PlayerAttack[2],
            PlayerAtkNormal = PlayerAttack[3],
            PlayerAtkEasy = PlayerAttack[4],
            PlayerAtkVeryEasy = PlayerAttack[5],
            PlayerAtkLowCap = PlayerAttack[6],
            MobAtkHighCap = hits[0],
            MobAtkVeryHard = hits[1],
            MobAtkHard = hits[2],
            MobAtkNormal = hits[3],
            MobAtkEasy = hits[4],
            MobAtkVeryEasy = hits[5],
            MobAtkLowCap = hits[6],
        };
    }

    private static IEnumerable<RowStage> StageRows(int d)
    {
        var isFirstArea = Area(d) == 1;
        var isShort = Fights(d) == 3;
        var isMaze = d == 44; // with a map twice as large
        var shops = d == 51 ? 2 : 1; // two shops instead of rooms with health
        for (var number = 1; number <= Stages(d); number++)
        {
            yield return new RowStage
            {
                Id = Stage(d, number),
                Dungeon = d,
                RoadCountMin = isMaze ? 6 : 3,
                RoadCountMax = isMaze ? 8 : isShort ? 3 : 4,
                TreeCountMin = isMaze ? 3 : isShort ? 0 : 1,
                TreeCountMax = isMaze ? 4 : isShort ? 1 : 2,
                ShopCountMin = number > 1 ? shops : 0,
                ShopCountMax = number > 1 ? shops : 0,
                ChestCountMin = 1,
                ChestCountMax = 1,
                HealthCountMin = isMaze ? 2 : !isFirstArea && number == Stages(d) && d != 51 ? 1 : 0, // before the last fights
                HealthCountMax = isMaze ? 2 : d == 51 ? 0 : 1,
                SizeX = isMaze ? 7 : isFirstArea ? 4 : 5,
                SizeY = isMaze ? 7 : isFirstArea ? 4 : 5,
                HardBouns = HardReward,
                HardDamageUp = 1500,
                HardHealthUp = 1500,
                HardTrapDamageUp = 1500,
                NextStage = number < Stages(d) ? Stage(d, number + 1) : 0,
            };
        }
    }
}
