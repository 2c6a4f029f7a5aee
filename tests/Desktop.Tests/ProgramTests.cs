using System.Diagnostics;
using Engine.Storage;
using Engine;
using Game.Services.Consent;

namespace Desktop.Tests;

/// <summary>The program itself, as the player starts it.</summary>
[Platform("Linux")]   // where the folder for the player's files can be chosen
public sealed class ProgramTests
{
    private const string Collectors = """
        { "logs": { "liveCollector": "http://127.0.0.1:9", "developmentCollector": "http://127.0.0.1:9", "developmentGateway": "http://127.0.0.1:9", "signingKey": "key" } }
        """;   // nobody listens there

    private const int MostSeconds = 300;   // on a very busy machine

    private string home = "";

    [SetUp]
    public void MakeHome() => home = Directory.CreateTempSubdirectory("kova-start-").FullName;

    [TearDown]
    public void RemoveHome() => Directory.Delete(home, recursive: true);

    [Test]
    public void It_leads_a_player_into_the_game_without_a_complaint_and_ends_with_his_terminal()
    {
        using (new Runtime(new RuntimeOptions { DataFolder = new DataFolder(Path.Combine(home, "Kova"), DataFolder.DefaultProfile) }))
            AgreementPrefs.SaveAgreement(terms: true, privacy: true, optional: false);
        File.WriteAllText(Path.Combine(home, "Kova", "services.json"), Collectors);
        // Whoever starts the tests may have told the system to keep them running without a terminal, and the program would obey.
        var (said, code) = Run("env", ["--default-signal=HUP", "dotnet", Program], (program, line) =>
        {
            if (line.StartsWith("Ready to play", StringComparison.Ordinal))
                Process.Start("sh", ["-c", $"kill -HUP {program.Id}"]).Dispose();
        });
        Assert.That(said, Has.Some.StartsWith("First picture").And.Some.StartsWith("Ready to play").And.None.Contains("Exception"));
        Assert.That(code, Is.Zero);
        Assert.That(File.ReadAllText(Path.Combine(home, "Kova", "profiles", "main", "cache", "qel_common_log_queue.jsonl")), Does.Contain("E_ACCESS"), "what waits for the collector");
    }

    [TestCase("dummy", "The graphics card cannot be used")]
    [TestCase(null, "there is no display")]
    public void Where_it_cannot_be_drawn_it_says_so_and_ends(string? video, string reason)
    {
        var (said, code) = Run("dotnet", [Program], video: video, hasDisplay: false);
        Assert.That(said, Has.Some.Contains(reason).And.None.Contains("Unhandled"));
        Assert.That(code, Is.EqualTo(2));
    }

    [Test]
    public void It_does_without_a_place_for_its_log() =>
        Assert.That(Run("sh", ["-c", "exec dotnet \"$0\" 2>/dev/full", Program], video: "dummy").Code, Is.EqualTo(2), "what cannot be drawn, and not what cannot be said");

    private static string Program => Path.Combine(AppContext.BaseDirectory, "Kova.dll");

    private (List<string> Said, int Code) Run(string file, string[] arguments, Action<Process, string>? hear = null, string? video = null, bool hasDisplay = true)
    {
        var start = new ProcessStartInfo(file, arguments) { RedirectStandardError = true };
        start.Environment["XDG_DATA_HOME"] = home;
        start.Environment["SDL_AUDIODRIVER"] = "dummy";
        if (!hasDisplay)
            start.Environment.Remove("DISPLAY");
        if (video != null)
            start.Environment["SDL_VIDEODRIVER"] = video;
        using var program = Process.Start(start)!;
        using var limit = new CancellationTokenSource(TimeSpan.FromSeconds(MostSeconds));
        using var end = limit.Token.Register(program.Kill);
        var lines = new List<string>();
        while (program.StandardError.ReadLine() is { } line)
        {
            lines.Add(line);
            hear?.Invoke(program, line);
        }
        program.WaitForExit();
        return (lines, program.ExitCode);
    }
}
