using static Balance.Curve;

namespace Balance.Tables;

/// <summary>Side runs, the tower, probes, the idle camp and the wheel of fortune.</summary>
internal static class SideTables
{
    public const int Tower = 900;

    private const int TowerStage = 9000;
    private const int Floors = 10;

    private static readonly RowStage oneRoom = new()
    {
        SizeX = 2,
        SizeY = 2,
        HardDamageUp = 1000,
        HardHealthUp = 1000,
        HardTrapDamageUp = 1000,
    };

    public static IEnumerable<RowDungeon> SideRuns() => SideRun.All.Select(run => new RowDungeon
    {
        Id = run.Id,
        Area = Area(run.Dungeon),
        WorldType = WorldType.World1,
        DungeonType = DungeonType.Sub,
        DungeonSubType = run.Kind,
        ConditionDungeon = run.Dungeon,
        WorldMapName = $"DungeonName_World_{run.Id}",
        StartStage = DungeonTables.Stage(run.Id, 1),
        EndStage = DungeonTables.Stage(run.Id, 1),
        DamageUp = DamageUp(IsBoss(run.Dungeon) ? run.Dungeon - 1 : run.Dungeon), // monsters before a boss hit less
        HealthUp = HealthUp(run.Dungeon),
        TrapDamageUp = (3 + run.Tier) * TrapDamageUp(run.Dungeon) / 2, // little else can hurt here, and later heroes have more health
        CostItemId = run.Ticket,
        Cost = 1,
    });

    public static IEnumerable<RowStage> SideStages() =>
        SideRun.All.Select(run => oneRoom with { Id = DungeonTables.Stage(run.Id, 1), Dungeon = run.Id });

    public static IEnumerable<RowSubDungeonKey> Tickets() =>
        new[] { FlightTicket, BaitCheese, VaultTicket }.Select(ticket => new RowSubDungeonKey { Id = ticket, MaxAmount = 2 });

    public static IEnumerable<RowHelicopter> Helicopters()
    {
        (int Id, int Moving, int Fixed)[] guns = [(701, 4101, 4102), (702, 4103, 4102), (703, 4103, 4104), (704, 4105, 4104), (RowDungeon.Any, 4101, 4102)];
        return guns.Select(gun => new RowHelicopter { Id = gun.Id, MoveSpeed = 3000, MovingWeapon = gun.Moving, FixedWeapon = gun.Fixed });
    }

    public static IEnumerable<RowDungeon> Towers() =>
    [
        new()
        {
            Id = Tower,
            Area = 5,
            WorldType = WorldType.World1,
            DungeonType = DungeonType.Roguelike,
            ConditionDungeon = DungeonOfRank(9),
            WorldMapName = $"DungeonName_World_{Tower}",
            StartStage = TowerStage + 1,
            EndStage = TowerStage + Floors,
            DamageUp = 1000,
            HealthUp = 1000,
            TrapDamageUp = 1000,
            CostItemId = Key,
            Cost = 1,
        },
    ];

    /// <summary>
    /// The floors of the tower. The game sets no required power here, so they get harder faster than dungeons do: the lower ones are for
    /// beginners, the top for players who know everything.
    /// </summary>
    public static IEnumerable<object> TowerFloors() => Enumerable.Range(1, Floors).Select(floor => new Joined(
        oneRoom with { Id = TowerStage + floor, Dungeon = Tower, NextStage = floor < Floors ? TowerStage + floor + 1 : 0 },
        new RowDifficult
        {
            Id = TowerStage + floor,
            DamageUp = 0.16f * floor * floor,
            HealthUp = 0.6f * floor,
            TrapDamageUp = TrapDamageUp(6 * floor) / 1000f - 1,
        },
        new RowRoguelikeStageInfo { Id = TowerStage + floor, Name = $"RoguelikeStage_{TowerStage + floor}", RewardItemAmount = floor }));

    public static IEnumerable<RowTrialBuff> TrialBuffs()
    {
        (TrialType Trial, StatsSecondaryType Stat, float Value)[] buffs =
        [
            (TrialType.STR, StatsSecondaryType.Damage, 0.1f),
            (TrialType.DEX, StatsSecondaryType.MoveSpeed, 0.03f),
            (TrialType.INT, StatsSecondaryType.FeverCumulate, 0.1f),
            (TrialType.VIT, StatsSecondaryType.Health, 0.1f),
            (TrialType.LUC, StatsSecondaryType.CriticalChance, 0.1f),
        ];
        return buffs.SelectMany(buff => Enumerable.Range(1, 4).Select(level => new RowTrialBuff
        {
            Trial = buff.Trial,
            Level = level,
            SecondaryType = buff.Stat,
            BonusType = AbilityBonusType.Rate,
            Value = buff.Value * level,
        }));
    }

    public static IEnumerable<RowTrialRisk> TrialRisks()
    {
        (TrialType Trial, TrialRiskType Risk, float Value)[] risks =
        [
            (TrialType.STR, TrialRiskType.MonsterDamageUp, 0.1f),
            (TrialType.DEX, TrialRiskType.MonsterSpeedUp, 0.05f),
            (TrialType.INT, TrialRiskType.TimeReduce, 5),
            (TrialType.VIT, TrialRiskType.TrapLayer, 1),
            (TrialType.LUC, TrialRiskType.MonsterSpawnerLayer, 1),
        ];
        return risks.SelectMany(risk => Enumerable.Range(1, 4).Select(level => new RowTrialRisk
        {
            Trial = risk.Trial,
            Level = level,
            RiskType = risk.Risk,
            Value = risk.Value * level,
        }));
    }

    public static IEnumerable<RowProbe> Probes() => Enumerable.Range(1, 10).Select(area => new RowProbe
    {
        Id = area,
        Area = area,
        DropId = DropTables.Probe + area,
        Minute = 480,
        ConditionDungeon = 6 * area - 2,
    });

    public static IEnumerable<RowIdleDungeon> IdleCamp() =>
        [new() { Level = 1, DropId = DropTables.IdleCamp, Minute = 30, MaxMinute = 720, AdTickCount = 4 }];

    /// <summary>The turns needed for each next level; none at the last one.</summary>
    private static readonly int[] fortuneTurns = [3, 7, 20, 60, 0];

    public static IEnumerable<RowFortuneLevel> FortuneLevels() => fortuneTurns.Select((turns, i) => new RowFortuneLevel { Level = i + 1, Exp = turns });

    public static IEnumerable<RowFortune> Fortunes() => FortuneLevels().SelectMany(level => FortuneBuffs()
        .Select(buff => new RowFortune { Level = level.Level, Type = FortuneType.Buff, Chance = 8, PickId = buff.Id })
        .Append(new RowFortune { Level = level.Level, Type = FortuneType.Drop, Chance = 8 * level.Level - 4, PickId = DropTables.FortuneGems }));

    public static IEnumerable<RowFortuneBuff> FortuneBuffs() => Enum.GetValues<FortuneActionType>().Select(action => new RowFortuneBuff
    {
        Id = (int)action + 1,
        ActionType = action,
        BonusType = action == FortuneActionType.IncreaseTime ? AbilityBonusType.Flat : AbilityBonusType.Rate,
        Value = action switch
        {
            FortuneActionType.IncreaseTime => 10,
            FortuneActionType.MoveSpeed => 0.05f,
            _ => 0.2f,
        },
        Desc = GrowthTables.Describe(World.Relic.All.First(relic => $"{relic.Effect}" == $"{action}")),
    });
}
