/*
 * Checks how rows turn experience, levels, stars and points into values, mostly at the limits
 * where a formula stops growing. Most tests build their rows by hand, so the expected numbers can
 * be worked out from the code. The last one is of another kind: it searches the source code of the
 * game for the names of all bonuses.
 */
using System.Text.RegularExpressions;

namespace Game.Tests.Tables;

/// <summary>Tests queries for levels and stars, and for what they are worth.</summary>
public class GrowthRowTests
{
    /// <summary>
    /// The Exp of a row is what it takes to leave that level, and 0 marks the last one. With 299,
    /// 100 are spent on level 1, and 199 of 200 are reached in level 2. At the last level the
    /// surplus is kept: 350 leaves 50 of 0.
    /// </summary>
    [TestCase(99, 1, 99, 100)]
    [TestCase(100, 2, 0, 200)]
    [TestCase(299, 2, 199, 200)]
    [TestCase(300, 3, 0, 0)]
    [TestCase(350, 3, 50, 0)]
    public void Experience_climbs_every_ladder_alike(int exp, int level, int inLevel, int ofLevel)
    {
        var store = new TableStore();
        // The same steps go into four tables, since each has its own query but all must count
        // alike.
        int[] steps = [100, 200, 0];
        store.Append(steps.Select((step, i) => new RowEquipmentLevelUp
        {
            Category = EquipmentLevelUpCategory.Weapon,
            Grade = ItemGrade.B,
            Level = i + 1,
            Exp = step,
        }).ToArray());
        // Puts rows of another summon or track between them.
        store.Append(steps.SelectMany((step, i) => new RowSummonLevel[]
        {
            new() { Id = 1, Level = i + 1, Exp = step }, new() { Id = 2, Level = 9, Exp = 7 },
        }).ToArray());
        // GetStepByExp is not told a layer. The IAP rows between the Free ones would spoil the
        // result if they were counted.
        store.Append(steps.SelectMany((step, i) => new RowStoreBattlePass[]
        {
            new() { Layer = BattlePassLayer.Free, Step = i + 1, Exp = step }, new() { Layer = BattlePassLayer.IAP, Step = 9, Exp = 7 },
        }).ToArray());
        store.Append(steps.Select((step, i) => new RowFortuneLevel { Level = i + 1, Exp = step }).ToArray());

        var expected = (level, inLevel, ofLevel);
        // The out variables are used again by the calls below. Each call must set all three, so no
        // result can pass for that of the call before.
        EquipmentLevelUpQueries.GetLevelByExp(store, EquipmentLevelUpCategory.Weapon, ItemGrade.B, exp, out var a, out var b, out var c);
        Assert.That((a, b, c), Is.EqualTo(expected));
        SummonLevelQueries.GetLevelByExp(store, 1, exp, out a, out b, out c);
        Assert.That((a, b, c), Is.EqualTo(expected));
        StoreBattlePassQueries.GetStepByExp(store, exp, out a, out b, out c);
        Assert.That((a, b, c), Is.EqualTo(expected));
        FortuneLevelQueries.GetLevelByExp(store, exp, out a, out b, out c);
        Assert.That((a, b, c), Is.EqualTo(expected));
    }

    /// <summary>
    /// With no rows to climb, the experience is returned untouched as the rest.
    /// </summary>
    [Test]
    public void Without_a_ladder_equipment_is_at_0_and_all_else_at_1()
    {
        var store = new TableStore();
        EquipmentLevelUpQueries.GetLevelByExp(store, EquipmentLevelUpCategory.Weapon, ItemGrade.C, 5, out var level, out var rest, out _);
        Assert.That((level, rest), Is.EqualTo((0, 5)));
        SummonLevelQueries.GetLevelByExp(store, 1, 5, out level, out rest, out _);
        Assert.That((level, rest), Is.EqualTo((1, 5)));
    }

    /// <summary>
    /// Level 1 adds nothing yet: level 10 gives 9 times 0.05 and enforcement 5 gives 5 times 0.1,
    /// together 0.95. Levels above the maximum count as the maximum, and those below the first do
    /// not lower the damage.
    /// </summary>
    [TestCase(0, -1, 0)]
    [TestCase(1, 0, 0)]
    [TestCase(10, 5, 0.95f)]
    [TestCase(15, 9, 0.95f)]
    public void Weapon_damage_grows_up_to_its_limits(int level, int enforce, float damageUp)
    {
        var row = new RowWeaponNew { DamageUp = 0.05f, MaxLevel = 10, EnforceDamageUp = 0.1f, MaxEnforce = 5, DPS = 200 };
        Assert.That(row.GetDamageUp(level, enforce), Is.EqualTo(damageUp).Within(1e-5));
        Assert.That(row.GetDps(level, enforce), Is.EqualTo(200 * (1 + damageUp)).Within(1e-3));
    }

    /// <summary>
    /// Equipment counts from level 0 and relics from level 1. Level 3 therefore gives 10 + 3 * 3 =
    /// 19 for the one, but 1 + 2 * 0.5 = 2 for the other.
    /// </summary>
    [TestCase(-2, 10, 1)]
    [TestCase(0, 10, 1)]
    [TestCase(3, 19, 2)]
    [TestCase(5, 25, 3)]
    [TestCase(9, 25, 3)]
    public void Equipment_and_relics_stop_at_their_last_level(int level, int enforceStat, float relicValue)
    {
        var equipment = new RowEquipmentNew { EnforceStat = 10, EnforceStatUp = 3, MaxEnforce = 5 };
        var relic = new RowRelicNew { StartValue = 1, LevelValueUp = 0.5f, MaxLevel = 5 };
        Assert.That((equipment.GetEnforceStat(level), relic.GetLevelValue(level)), Is.EqualTo((enforceStat, relicValue)));
    }

    /// <summary>
    /// Ten points at 0.01 make 0.1. Additive adds it to 100, Percent multiplies by 1.1, and
    /// Reduction divides by 1.1, which gives 90.909. With 90 points Percent would reach 190, but
    /// MaxValue holds it at 150.
    /// </summary>
    [TestCase(StatsSecondaryCalcType.Additive, 10, 100.1f)]
    [TestCase(StatsSecondaryCalcType.Percent, 10, 110)]
    [TestCase(StatsSecondaryCalcType.Reduction, 10, 90.909f)]
    [TestCase(StatsSecondaryCalcType.Percent, -5, 100, Description = "points below 0 take nothing")]
    [TestCase(StatsSecondaryCalcType.Percent, 90, 150, Description = "bounded")]
    public void Primary_points_feed_a_secondary_stat(StatsSecondaryCalcType calcType, int points, float expected)
    {
        var row = new RowStatsSecondary { CalcType = calcType, CoefficientPerPrimary = 0.01f, MinValue = 1, MaxValue = 150 };
        // The last three arguments stay the same in all cases, so only the points and the kind of
        // calculation change the result.
        Assert.That(row.CalcFinalValue(100, points, 1, 0, 0), Is.EqualTo(expected).Within(0.001));
    }

    /// <summary>
    /// All rows up to the given star or grade are added up. Star 2 has no row and keeps the 0.1 of
    /// star 1, while star 3 has 0.1 + 0.2. Grade A includes the row of grade B, but C lies below
    /// it.
    /// </summary>
    [TestCase(2, ItemGrade.C, 0.1f, 0)]
    [TestCase(3, ItemGrade.A, 0.3f, 0.05f)]
    public void Abilities_add_up_by_star_and_by_grade(int star, ItemGrade grade, float byStar, float byGrade)
    {
        var row = new RowAbility { Id = 5, SecondaryType = StatsSecondaryType.Damage };
        var store = new TableStore();
        // The rows with the value 7 differ in bonus type or stat and must be left out; the number
        // is large so that a wrong sum stands out. The row with a grade must not count for stars,
        // nor those with a star for grades.
        store.Append<RowAbility>(
        [
            row with { Star = 1, Value = 0.1f },
            row with { Star = 3, Value = 0.2f },
            row with { Grade = ItemGrade.B, Value = 0.05f },
            row with { Star = 1, Value = 7, BonusType = AbilityBonusType.Flat },
            row with { Star = 1, Value = 7, SecondaryType = StatsSecondaryType.Range },
        ]);
        Assert.That(AbilityQueries.SumStarAbilityBonus(store, 5, star, StatsSecondaryType.Damage, AbilityBonusType.Rate),
            Is.EqualTo(byStar).Within(1e-6));
        Assert.That(AbilityQueries.SumGradeAbilityBonus(store, 5, grade, StatsSecondaryType.Damage, AbilityBonusType.Rate),
            Is.EqualTo(byGrade).Within(1e-6));
        Assert.That(AbilityQueries.GetMaxStar(store, 5), Is.EqualTo(3));
    }

    /// <summary>A bonus has no effect if no code asks for it, whatever its text promises.</summary>
    [Test]
    public void Somebody_asks_for_everything_that_relics_luck_and_talents_improve()
    {
        // Reads the source files, not the compiled game, so the tests need the source tree beside
        // the content folder.
        var game = Path.GetFullPath(Path.Combine(new RuntimeOptions().ContentFolder, "../src/Game"));
        // The Tables folder is left out: a bonus that is named only there does not count as asked
        // for.
        var code = string.Join('\n', Directory.EnumerateFiles(game, "*.cs", SearchOption.AllDirectories)
            .Where(file => !file.StartsWith(Path.Combine(game, "Tables"), StringComparison.Ordinal))
            .SelectMany(File.ReadLines).Select(line => line.Split("//")[0]));   // a name in a comment does not count
        // Actions that stand for a secondary stat need no mention of their own, because the last
        // line demands every such stat except None.
        string[] wanted =
        [
            .. Enum.GetValues<RelicActionType>().Where(action => !RelicNewQueries.TryGetSecondaryType(action, out _)).Select(action => $"RelicActionType.{action}"),
            .. Enum.GetValues<FortuneActionType>().Where(action => !FortuneBuffQueries.TryGetSecondaryType(action, out _)).Select(action => $"FortuneActionType.{action}"),
            .. Enum.GetValues<StatsSecondaryType>().Where(type => type != StatsSecondaryType.None).Select(type => $"StatsSecondaryType.{type}"),
        ];
        // The word boundaries keep a name from being found inside a longer one, as Damage would be
        // in DamageUp. A failure lists the names that nobody uses.
        Assert.That(wanted.Where(name => !Regex.IsMatch(code, $@"\b{name}\b")), Is.Empty);
    }
}
