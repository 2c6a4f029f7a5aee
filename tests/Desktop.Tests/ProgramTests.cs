using System.Diagnostics;
using Engine.Storage;
using Engine;
using Game.Services.Consent;

namespace Desktop.Tests;

/// <summary>The program itself, as the player starts it.</summary>
[Platform("Linux")]   // where the folder for the player's files can be chosen
public sealed class ProgramTests
{
    private const int MostSeconds = 60;

    [Test]
    public void It_leads_a_player_into_the_game_without_a_complaint()
    {
        var home = Directory.CreateTempSubdirectory("kova-start-").FullName;
        try
        {
            using (new Runtime(new RuntimeOptions { DataFolder = new DataFolder(Path.Combine(home, "Kova"), DataFolder.DefaultProfile) }))
                AgreementPrefs.SaveAgreement(terms: true, privacy: true, optional: false);
            Assert.That(ReadUntilPlay(home), Has.Some.StartsWith("First picture").And.None.Contains("Exception"));
        }
        finally
        {
            Directory.Delete(home, recursive: true);
        }
    }

    [Test]
    public void Where_it_cannot_be_drawn_it_says_so_and_ends()
    {
        var home = Directory.CreateTempSubdirectory("kova-start-").FullName;
        try
        {
            var start = Describe(home);
            start.Environment["SDL_VIDEODRIVER"] = "dummy";
            using var program = Process.Start(start)!;
            using var limit = new CancellationTokenSource(TimeSpan.FromSeconds(MostSeconds));
            using var end = limit.Token.Register(program.Kill);
            Assert.That(program.StandardError.ReadToEnd(), Does.Contain("The graphics card cannot be used").And.Not.Contain("Unhandled"));
            program.WaitForExit();
            Assert.That(program.ExitCode, Is.EqualTo(2));
        }
        finally
        {
            Directory.Delete(home, recursive: true);
        }
    }

    private static ProcessStartInfo Describe(string home)
    {
        var start = new ProcessStartInfo("dotnet", [Path.Combine(AppContext.BaseDirectory, "Kova.dll")]) { RedirectStandardError = true };
        start.Environment["XDG_DATA_HOME"] = home;
        start.Environment["SDL_AUDIODRIVER"] = "dummy";
        return start;
    }

    private static List<string> ReadUntilPlay(string home)
    {
        using var program = Process.Start(Describe(home))!;
        using var limit = new CancellationTokenSource(TimeSpan.FromSeconds(MostSeconds));
        using var end = limit.Token.Register(program.Kill);
        var lines = new List<string>();
        while (program.StandardError.ReadLine() is { } line)
        {
            lines.Add(line);
            if (line.StartsWith("Ready to play", StringComparison.Ordinal))
                program.Kill();
        }
        program.WaitForExit();
        Assert.That(lines, Has.Some.StartsWith("Ready to play"), string.Join('\n', lines));
        return lines;
    }
}
