using MeasureProgram;

namespace Game.Tests.Balance;

/// <summary>Plays whole runs with exactly the power that a dungeon requires. `tools/measure` plays all dungeons and tells more.</summary>
public sealed class BalanceTests
{
    private static IEnumerable<int> Dungeons => TestRun.IsLong ? [1, 4, 8, 13] : [1];

    [TestCaseSource(nameof(Dungeons))]
    public void Whoever_is_strong_enough_wins_most_runs(int dungeon)
    {
        using var log = new ErrorLog();
        var runs = Enumerable.Range(1, TestRun.IsLong ? 7 : 1).Select(seed => Play(new Order(dungeon, Strength: 0, seed))).ToList();
        var fights = runs.SelectMany(run => run.Stays).Where(stay => stay.FightSeconds > 0).ToList();
        Assert.Multiple(() =>
        {
            Assert.That(runs.Count(run => run.IsWon), Is.GreaterThan(runs.Count / 2));
            Assert.That(fights.Average(fight => fight.FightSeconds), Is.InRange(10, 45));
            Assert.That(fights.Average(fight => fight.HealthLost), Is.LessThan(0.3));
        });
    }

    private static Run Play(Order order)
    {
        using var trial = new Trial(order);
        return trial.Play();
    }
}
