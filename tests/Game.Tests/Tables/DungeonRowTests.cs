/*
 * Checks the figures that dungeon rows work out: difficulty and attack rates from the gap in
 * combat rate, progress from the stage, and the treasure pig of a floor. Each test makes its rows
 * itself, so the expected numbers follow from the values shown here and not from the game's
 * tables.
 */
namespace Game.Tests.Tables;

public class DungeonRowTests
{
    /// <summary>
    /// The attack is interpolated between neighbouring points, while the label changes in steps. A
    /// gap of 3000 lies midway between 2000 and 4000, so the attack is midway between 500 and 300.
    /// PlayerAtkHard is odd so that one case gives a fraction.
    /// </summary>
    private static readonly RowDungeonCombat combat = new()
    {
        Id = 1,
        RecommendCombat = 10_000,
        DiffHighCap = 4000,
        DiffVeryHard = 2000,
        DiffHard = 500,
        DiffEasy = -500,
        DiffVeryEasy = -2000,
        DiffLowCap = -4000,
        PlayerAtkHighCap = 300,
        PlayerAtkVeryHard = 500,
        PlayerAtkHard = 801,
        PlayerAtkNormal = 1000,
        PlayerAtkEasy = 1100,
        PlayerAtkVeryEasy = 1500,
        PlayerAtkLowCap = 2000,
        MobAtkHighCap = 3000,
        MobAtkLowCap = 100,
    };

    // The gap is the power that the player lacks.
    [TestCase(9000, CombatDifficult.VeryHard, 300)]
    [TestCase(4000, CombatDifficult.VeryHard, 300)]
    [TestCase(3000, CombatDifficult.VeryHard, 400)]
    [TestCase(2000, CombatDifficult.VeryHard, 500)]
    [TestCase(500, CombatDifficult.Hard, 801)]
    [TestCase(250, CombatDifficult.Normal, 900, Description = "900.5 loses its fraction")]
    [TestCase(0, CombatDifficult.Normal, 1000)]
    [TestCase(-500, CombatDifficult.Easy, 1100)]
    [TestCase(-1250, CombatDifficult.Easy, 1300)]
    [TestCase(-2000, CombatDifficult.VeryEasy, 1500)]
    [TestCase(-5000, CombatDifficult.VeryEasy, 2000)]
    public void The_gap_in_combat_rate_sets_label_and_attack(int gap, CombatDifficult label, int playerAttack)
    {
        // The rate is the recommended one less the gap, so a positive gap means a player who is
        // too weak.
        Assert.That(combat.GetCombatDifficult(10_000 - gap), Is.EqualTo(label));
        Assert.That(combat.GetPlayerAttackRate(10_000 - gap), Is.EqualTo(playerAttack));
    }

    [Test]
    public void Monsters_have_their_own_curve_and_a_dungeon_without_row_changes_nothing()
    {
        // A rate of 0 leaves a gap of 10,000, beyond the cap of 4000, so the value at the cap
        // holds. The next line does the same at the other end.
        Assert.That(combat.GetMonsterAttackRate(0), Is.EqualTo(3000));
        Assert.That(combat.GetMonsterAttackRate(99_999), Is.EqualTo(100));
        // The default row is what a failed search yields. Its rates must be 1000, not 0, or
        // attacks would come to nothing.
        RowDungeonCombat none = default;
        Assert.That((none.GetCombatDifficult(5), none.GetPlayerAttackRate(5), none.GetMonsterAttackRate(5)),
            Is.EqualTo((CombatDifficult.Normal, 1000, 1000)));
    }

    /// <summary>
    /// Stages before the current one are divided by all stages: at stage 12 of 11 to 13, 1 of 3 is
    /// done, or 33 percent. An end before the start leaves no stages to divide by and gives 0.
    /// </summary>
    [TestCase(11, 13, 10, 0)]
    [TestCase(11, 13, 11, 0)]
    [TestCase(11, 13, 12, 33)]
    [TestCase(11, 13, 13, 67)]
    [TestCase(11, 13, 14, 100)]
    [TestCase(1, 40, 2, 2, Description = "2.5 goes to the even neighbour")]
    [TestCase(14, 13, 20, 0, Description = "no stages")]
    public void Progress_counts_the_stages_left_behind(int first, int last, int stage, int percent) =>
        Assert.That(new RowDungeon { StartStage = first, EndStage = last }.GetProgressPercent(stage), Is.EqualTo(percent));

    [TestCase(1, 2, 31, Description = "no row of its own: the first of the dungeon")]
    [TestCase(1, 3, 31)]
    [TestCase(1, 1, 11)]
    [TestCase(2, 1, 0)]
    public void A_floor_without_a_pig_of_its_own_takes_the_first(int dungeon, int floor, int health)
    {
        var store = new TableStore();
        // Floor 3 stands before floor 1 to show that the substitute is the first row in the table,
        // not the lowest floor.
        store.Append<RowTreasurePig>([new() { Id = 1, Floor = 3, Health = 31 }, new() { Id = 1, Floor = 1, Health = 11 }]);
        Assert.That(store.FindTreasurePig(dungeon, floor).Health, Is.EqualTo(health));
    }
}
