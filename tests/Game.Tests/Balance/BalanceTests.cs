namespace Game.Tests.Balance;

/// <summary>Plays whole runs, at exactly the power that a dungeon asks for. The output tells what docs/balance.md needs.</summary>
public sealed class BalanceTests
{
    private static readonly bool isLong = Environment.GetEnvironmentVariable("KOVA_LONG_TESTS") != null;

    private static IEnumerable<int> Dungeons => Enumerable.Range(1, isLong ? 18 : 1);

    [TestCaseSource(nameof(Dungeons))]
    public void Whoever_is_strong_enough_wins_most_runs(int dungeon)
    {
        var runs = Enumerable.Range(1, isLong ? 12 : 1).Select(seed => Play(dungeon, seed)).ToList();
        var fights = runs.SelectMany(run => run.Fights).ToList();
        TestContext.Out.WriteLine($"Dungeon {dungeon}: won {runs.Count(run => run.IsWon)} of {runs.Count}, {runs.Average(run => run.Gold):0} gold a run");
        foreach (var lost in runs.Where(run => !run.IsWon))
            TestContext.Out.WriteLine($"lost: {string.Join(", ", lost.Fights.Select(fight => $"{fight.Room} {fight.HealthLost:0.0}"))}");
        Print("all", fights);
        foreach (var gun in fights.GroupBy(fight => fight.Gun).OrderBy(gun => gun.Key))
            Print($"gun {gun.Key}", [.. gun]);
        foreach (var room in fights.GroupBy(fight => fight.Room).OrderBy(room => room.Key))
            Print(room.Key, [.. room]);
        Assert.Multiple(() =>
        {
            Assert.That(runs.Count(run => run.IsWon), Is.GreaterThan(runs.Count / 2));
            Assert.That(fights.Average(fight => fight.Seconds), Is.InRange(10, 45));
            Assert.That(fights.Average(fight => fight.HealthLost), Is.LessThan(0.3));
        });
    }

    private static Run Play(int dungeon, int seed)
    {
        using var trial = new RunTrial(seed);
        return trial.Play(dungeon);
    }

    private static void Print(string name, List<Fight> fights) =>
        TestContext.Out.WriteLine($"{name}: {fights.Count} fights, {fights.Average(fight => fight.Seconds):0} s, {fights.Average(fight => fight.HealthLost):0.00} lives lost");
}
