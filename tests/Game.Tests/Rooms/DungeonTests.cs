namespace Game.Tests.Rooms;

public sealed class DungeonTests
{
    private static readonly bool isLong = Environment.GetEnvironmentVariable("KOVA_LONG_TESTS") != null;

    private static IEnumerable<int> Dungeons => isLong ? Enumerable.Range(1, 60) : [8, 45];

    private static IEnumerable<int> Seeds => Enumerable.Range(1, isLong ? 3 : 1);

    [Test, Category("Slow")]
    public void Every_dungeon_leads_from_its_landing_home([ValueSource(nameof(Dungeons))] int dungeon, [ValueSource(nameof(Seeds))] int seed)
    {
        var isWon = false;
        for (var attempt = 0; attempt < 3 && !isWon; attempt++)
        {
            using var run = new PlayedDungeon(dungeon, seed + (100 * attempt));
            isWon = run.Play();
            TestContext.Out.WriteLine($"Dungeon {dungeon}, seed {seed}, {(isWon ? "won" : "lost")}: {string.Join(", ", run.Stays.Select(stay => $"{stay.Room} {stay.Seconds:0}"))}");
        }
        Assert.That(isWon);
    }
}
