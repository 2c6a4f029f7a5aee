using Game.Tests.Start;

namespace Game.Tests.Play;

/// <summary>Lets the computer play on many days, as players do. `tools/Balance` tells in seconds how strong they become.</summary>
public sealed class DaysTests
{
    private static readonly DateTime firstDay = new(2026, 1, 5, 18, 0, 0, DateTimeKind.Utc);

    /// <summary>Each game fails the test when it logs an error.</summary>
    [TestCase(1, 10)]
    [TestCase(7, 45)]
    public void Every_day_goes_on_where_the_last_one_has_ended(int everyDays, int minutes)
    {
        if (!TestRun.IsLong && everyDays > 1)
            Assert.Ignore("Takes long");
        using var folder = new TemporaryFolder();
        var (power, rooms) = (0, 0);
        for (var day = 0; day < (TestRun.IsLong ? 30 : 2); day += everyDays)
        {
            using var game = new LaunchedGame(folder.Path, utcStart: firstDay.AddDays(day));
            var player = new AutoPlayer.Player(game.Runtime, seed: day + 1);
            while (game.Runtime.Clock.RealTime < 60 * (TestRun.IsLong ? minutes : 1))
            {
                player.Think();
                game.Runtime.RunFrame(1 / 30.0);
            }
            var record = DataBase.Current.GetRecord();
            Assert.That(record.GetRecord(RecordType.CombatRate, 0), Is.GreaterThanOrEqualTo(power), "nobody becomes weaker");
            Assert.That(record.GetRecord(RecordType.ClearRoom, 0), Is.GreaterThan(rooms), $"he stood still on day {day + 1}: {player.Doing}");
            (power, rooms) = (record.GetRecord(RecordType.CombatRate, 0), record.GetRecord(RecordType.ClearRoom, 0));
            TestContext.Out.WriteLine($"Day {day + 1}: dungeon {record.GetRecord(RecordType.TopDungeon, 0)}, {rooms} rooms, power {power}, {record.GetRecord(RecordType.PlayerDead, 0)} deaths");
        }
    }
}
