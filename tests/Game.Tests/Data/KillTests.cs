#pragma warning disable RS0030 // the player is a process of its own, without a runtime
using System.Diagnostics;
using System.Globalization;

namespace Game.Tests.Data;

/// <summary>Ends the game at random moments, as a power cut would, and starts it again on the same save.</summary>
public sealed class KillTests
{
    private const int Players = 4;

    private static readonly int kills = TestRun.IsLong ? 1000 : 20;

    [Test, Category("Slow")]
    public void A_killed_game_goes_on_with_its_last_save()
    {
        var seeds = Enumerable.Range(0, Players).Select(_ => Random.Shared.Next()).ToArray();
        Parallel.ForEach(seeds, new ParallelOptions { MaxDegreeOfParallelism = Players }, seed =>
        {
            using var folder = new TemporaryFolder();
            var random = new Random(seed);
            var (completed, begun) = (0, 0);
            for (var i = 0; i < kills / Players; i++)
            {
                var lines = PlayAndKill(folder.Path, random, waitsForSave: i == 0);
                foreach (var line in lines)
                {
                    var number = int.Parse(line[(line.IndexOf(' ') + 1)..], CultureInfo.InvariantCulture);
                    if (line.StartsWith("loaded", StringComparison.Ordinal))
                        Assert.That(number, Is.InRange(completed, begun), $"seed {seed}, start {i}");
                    else if (line.StartsWith("begun", StringComparison.Ordinal))
                        begun = number;
                    else
                        completed = number;
                }
            }
            Assert.That(completed, Is.Positive, $"seed {seed}: no save was ever completed");
        });
    }

    /// <summary>Lets a process play and kills it. Returns what it has printed, such as "loaded 7", "begun 8", "completed 8".</summary>
    private static List<string> PlayAndKill(string folder, Random random, bool waitsForSave)
    {
        using var game = Process.Start(new ProcessStartInfo("dotnet", ["exec", typeof(KillTests).Assembly.Location, KilledPlayer.Order, folder, $"{random.Next()}"])
        {
            RedirectStandardOutput = true,
        })!;
        var lines = new List<string>();
        // Some processes are killed before they have started.
        if (waitsForSave || random.Next(5) > 0)
            Read();
        while (waitsForSave && !lines[^1].StartsWith("completed", StringComparison.Ordinal))   // a slow machine may need longer
            Read();
        Thread.Sleep(random.Next(300));
        game.Kill();
        lines.AddRange(game.StandardOutput.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries));
        game.WaitForExit();
        return lines;

        void Read() => lines.Add(game.StandardOutput.ReadLine() ?? throw new InvalidOperationException("The game ended by itself"));
    }
}

/// <summary>The other side of <see cref="KillTests"/>: plays and saves until it is killed.</summary>
internal static class KilledPlayer
{
    /// <summary>The argument with which the test program plays instead of testing.</summary>
    public const string Order = "play";

    public static void Play(string folder, int seed)
    {
        var random = new Random(seed);
        var player = new SavedPlayer(folder);
        player.Login();
        var play = new RandomPlay(player.DataBase, random);
        Console.WriteLine($"loaded {player.Progress}");
        for (var save = player.Progress + 1; ; save++)
        {
            play.DoSomething();
            player.DataBase.GetRecord().SetRecord(RecordType.Walk, save);
            Console.WriteLine($"begun {save}");
            if (random.Next(2) == 0)
                player.DataBase.SaveProgress();
            else
                player.DataBase.SaveNow();
            Console.WriteLine($"completed {save}");
            player.Game.Step();
        }
    }
}
