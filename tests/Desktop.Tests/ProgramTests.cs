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
            Assert.That(Rehearse(home), Is.Zero);
            Assert.That(ReadUntilPlay(home), Has.Some.StartsWith("First picture").And.None.Contains("Exception"));
        }
        finally
        {
            Directory.Delete(home, recursive: true);
        }
    }

    private static int Rehearse(string home)
    {
        using var program = Start(home, "--rehearse");
        program.StandardError.ReadToEnd();
        program.WaitForExit();
        return program.ExitCode;
    }

    private static Process Start(string home, params string[] options)
    {
        var start = new ProcessStartInfo("dotnet", [Path.Combine(AppContext.BaseDirectory, "Kova.dll"), .. options]) { RedirectStandardError = true };
        start.Environment["XDG_DATA_HOME"] = home;
        start.Environment["SDL_AUDIODRIVER"] = "dummy";
        return Process.Start(start)!;
    }

    private static List<string> ReadUntilPlay(string home)
    {
        using var program = Start(home);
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
