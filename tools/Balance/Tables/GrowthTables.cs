namespace Balance.Tables;

/// <summary>How items grow: armour, companions, relics, runes and stars.</summary>
internal static class GrowthTables
{
    private const int CompanionLevels = 10;
    private const int RelicLevels = 10;
    private const int RunePoints = 6; // essences I to III, then runes I to III

    private static readonly StatsPrimaryType[] primes =
        [StatsPrimaryType.STR, StatsPrimaryType.DEX, StatsPrimaryType.INT, StatsPrimaryType.VIT, StatsPrimaryType.LUC];

    public static IEnumerable<RowLevelUp> LevelUps()
    {
        foreach (var grade in Grades.All)
        {
            for (var level = 1; level <= CompanionLevels; level++)
            {
                yield return LevelUp(LevelUpType.Weapon, grade, level) with
                {
                    Combat = grade.Pick(10, 25, 60, 130, 250) + grade.Pick(3, 6, 12, 22, 40) * (level - 1),
                    Amount = grade.Pick(2 * level, level, (level + 1) / 2, 1, 1),
                };
            }
        }
        foreach (var grade in Grades.All)
        {
            for (var level = 1; level <= RelicLevels; level++)
            {
                yield return LevelUp(LevelUpType.Relic, grade, level) with
                {
                    Amount = (level + 1) / 2,
                    CostItemId = Plans,
                    Cost = 20 * level * (int)grade,
                };
            }
        }
        foreach (var grade in Grades.All)
        {
            for (var level = 1; level <= ArmourLevels(grade); level++)
                yield return LevelUp(LevelUpType.Equip, grade, level) with { Combat = grade.Pick(10, 40, 100, 220, 400) + grade.Pick(5, 10, 20, 30, 40) * (level - 1) };
        }
    }

    /// <summary>Armour grows by merging equal pieces, four for each grade. The experience of a companion is its level minus one.</summary>
    public static IEnumerable<RowEquipmentLevelUp> Ladders()
    {
        var ladder = (EquipmentLevelUpCategory category, ItemGrade grade, int levels, int exp, bool hasTop) => Enumerable.Range(1, levels).Select(level => new RowEquipmentLevelUp
        {
            Category = category,
            Grade = grade,
            Level = level,
            Exp = hasTop && level == levels ? 0 : exp,
            NextLevel = level < levels ? level + 1 : 0,
        });
        return
        [
            .. Grades.All.SelectMany(grade => ladder(EquipmentLevelUpCategory.Equipment, grade, ArmourLevels(grade), grade.Pick(10, 50, 250, 1250, 3000), grade == ItemGrade.SS)),
            .. Grades.All.SelectMany(grade => ladder(EquipmentLevelUpCategory.Weapon, grade, CompanionLevels, 1, true)),
        ];
    }

    public static IEnumerable<RowEquipment> Equipment() => Armour.All.Select(piece => new RowEquipment
    {
        Id = piece.Id,
        ItemGrade = piece.Grade,
        Category = piece.Slot,
        MaxLevel = ArmourLevels(piece.Grade),
        Exp = PieceExp(piece.Grade),
        PrimaryEquipment = piece.First,
        Next = piece.Next,
        Change = piece.Id,
    }).Concat(Companion.All.Select(gun => new RowEquipment
    {
        Id = gun.Id,
        ItemGrade = gun.Grade,
        Category = EquipCategory.MovingWeapon,
        MaxLevel = CompanionLevels,
        PrimaryEquipment = gun.First,
        Change = gun.Id,
    }));

    public static IEnumerable<RowEquipmentNew> ArmourStats() => Armour.All.Select(piece => new RowEquipmentNew
    {
        Id = piece.Id,
        Order = (int)piece.Grade,
        Category = piece.Slot,
        Grade = piece.Grade,
        MainStat = piece.Slot switch
        {
            EquipCategory.Armor => piece.Grade.Pick(0.05f, 0.1f, 0.2f, 0.35f, 0.5f),
            EquipCategory.Shoes => piece.Grade.Pick(0.02f, 0.04f, 0.06f, 0.08f, 0.1f),
            _ => piece.Grade.Pick(0.05f, 0.1f, 0.15f, 0.2f, 0.3f),
        },
        EnforceStat = piece.Grade.Pick(15, 40, 90, 185, 350),
        MaxEnforce = ArmourLevels(piece.Grade),
        EnforceStatUp = piece.Grade.Pick(5, 10, 20, 35, 50),
        Exp = PieceExp(piece.Grade),
        PrimaryEquipment = piece.First,
        Next = piece.Next,
    });

    public static IEnumerable<RowEquipmentNew> CompanionStats() => Companion.All.Select(gun => new RowEquipmentNew
    {
        Id = gun.Id,
        Order = (int)gun.Grade,
        Category = EquipCategory.MovingWeapon,
        Grade = gun.Grade,
        MainStat = gun.Grade.Pick(0.05f, 0.1f, 0.2f, 0.3f, 0.45f),
        PrimaryEquipment = gun.First,
    });

    public static IEnumerable<RowCollectionItem> Album() => Companion.All.Select(gun => new RowCollectionItem
    {
        Id = gun.Id,
        Group = gun.First,
        Combat = gun.Grade.Pick(10, 25, 60, 130, 250),
        Order = gun.Id,
    });

    public static IEnumerable<RowRelicNew> Relics() => Relic.All.Select(relic => new RowRelicNew
    {
        Id = relic.Id,
        Order = 100 * (5 - (int)relic.Grade) + relic.Id - 6000,
        ActionType = relic.Effect,
        BonusType = relic.IsAmount ? AbilityBonusType.Flat : AbilityBonusType.Rate,
        StartValue = relic.Value,
        MaxLevel = RelicLevels,
        LevelValueUp = relic.LevelUp,
        Desc = Describe(relic),
        DescPercent = !relic.IsAmount,
    });

    /// <summary>The text for what a relic does: that of the stat that it improves, unless it has one of its own.</summary>
    public static string Describe(Relic relic)
    {
        RelicNewQueries.TryGetSecondaryType(relic.Effect, out var stat);
        return TextKeys.First($"RelicEffect_{relic.Id}", $"Ability_{stat}");
    }

    public static IEnumerable<RowRune> Runes() => primes.SelectMany(prime => Enumerable.Range(0, RunePoints).Select(step => new RowRune
    {
        Id = RuneId(prime, step),
        Level = step % 3 + 1,
        RuneType = step < 3 ? RuneType.Essence : RuneType.Rune,
        PrimaryType = prime,
        PrimaryValue = new[] { 1, 2, 4, 7, 12, 20 }[step],
        Next = step < RunePoints - 1 ? RuneId(prime, step + 1) : 0,
        NextAmount = step < RunePoints - 1 ? 3 : 0,
        Order = RuneId(prime, step) - 10000,
    }));

    public static IEnumerable<RowStarUpgradeCost> Stars()
    {
        (int Silver, int Gold)[] heroes = [(10, 1), (20, 2), (40, 4), (80, 7), (150, 12)];
        (int Plans, int Scrap)[] companions = [(50, 300), (150, 800), (400, 2000), (1000, 5000), (2500, 12000)];
        return
        [
            .. heroes.Select((cost, star) => new RowStarUpgradeCost
                { StarType = StarType.Hero, Star = star, CostItemId1 = SilverMedal, Cost1 = cost.Silver, CostItemId2 = GoldMedal, Cost2 = cost.Gold }),
            .. companions.Select((cost, star) => new RowStarUpgradeCost
                { StarType = StarType.MovingWeapon, Star = star, CostItemId1 = Plans, Cost1 = cost.Plans, CostItemId2 = Scrap, Cost2 = cost.Scrap }),
        ];
    }

    public static IEnumerable<RowStatsSecondary> Stats() => Enum.GetValues<StatsSecondaryType>().Where(stat => stat != StatsSecondaryType.None).Select(stat =>
    {
        var (prime, part) = stat switch
        {
            StatsSecondaryType.Damage => (StatsPrimaryType.STR, 0.005f),
            StatsSecondaryType.MoveSpeed => (StatsPrimaryType.DEX, 0.002f),
            StatsSecondaryType.ReloadCooldown => (StatsPrimaryType.DEX, 0.005f),
            StatsSecondaryType.FeverCumulate => (StatsPrimaryType.INT, 0.01f),
            StatsSecondaryType.FeverDuration => (StatsPrimaryType.INT, 0.03f),
            StatsSecondaryType.Health => (StatsPrimaryType.VIT, 0.01f),
            StatsSecondaryType.CriticalChance => (StatsPrimaryType.LUC, 0.01f),
            StatsSecondaryType.HeadShotChance => (StatsPrimaryType.LUC, 0.005f),
            _ => (StatsPrimaryType.NON, 0f),
        };
        return new RowStatsSecondary
        {
            PrimaryType = prime,
            SecondaryType = stat,
            CalcType = stat switch
            {
                StatsSecondaryType.Health or StatsSecondaryType.MoveSpeed or StatsSecondaryType.FeverCumulate or StatsSecondaryType.RPM
                    or StatsSecondaryType.Range or StatsSecondaryType.ReloadAmmo or StatsSecondaryType.DashSpeed
                    or StatsSecondaryType.DashDistance => StatsSecondaryCalcType.Percent,
                StatsSecondaryType.ReloadCooldown or StatsSecondaryType.EquipCooldown or StatsSecondaryType.DashCooldown => StatsSecondaryCalcType.Reduction,
                _ => StatsSecondaryCalcType.Additive,
            },
            CoefficientPerPrimary = part,
            MaxValue = stat switch
            {
                StatsSecondaryType.MoveSpeed => 4.5f,
                StatsSecondaryType.EvadeChance => 0.5f,
                StatsSecondaryType.DashCount => 6,
                StatsSecondaryType.Accuracy => 1,
                _ => 1000000,
            },
            Name = $"Stat_{stat}",
        };
    });

    /// <summary>The id of an essence (step 0 to 2) or a rune (step 3 to 5).</summary>
    public static int RuneId(StatsPrimaryType prime, int step) => 10000 + 100 * (int)prime + step;

    private static int ArmourLevels(ItemGrade grade) => grade == ItemGrade.SS ? 10 : 4;

    private static int PieceExp(ItemGrade grade) => grade.Pick(10, 50, 250, 1250, 6250);

    private static RowLevelUp LevelUp(LevelUpType type, ItemGrade grade, int level) =>
        new() { Id = 1000 * ((int)type + 1) + 100 * (int)grade + level, Type = type, Grade = grade, Level = level };
}
