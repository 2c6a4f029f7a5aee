using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Text.Json;
using Engine;
using Engine.Storage;
using Game.Services.Consent;
using LogsProgram;
using Sdk.Logs;

namespace Desktop.Tests;

/// <summary>Starts the program itself, as the player does.</summary>
[Platform("Linux")]   // only there a test can choose the folder for the player's files
public sealed class ProgramTests
{
    private const int MostSeconds = 300;   // a very busy machine needs that long

    private string home = "";

    [SetUp]
    public void MakeHome() => home = Directory.CreateTempSubdirectory("kova-start-").FullName;

    [TearDown]
    public void RemoveHome()
    {
        LogSettings.Instance = new LogSettings();
        Directory.Delete(home, recursive: true);
    }

    [Test]
    public void It_leads_a_player_into_the_game_and_its_makers_hear_once_of_visit_payment_and_play_time()
    {
        const string Product = "com.ambergate.kova.cash1";
        var (port, collector) = (FindFreePort(), new Collector("key"));
        using var server = new CollectorServer(collector, port);
        var host = $"http://localhost:{port}";
        LogSettings.Instance = new LogSettings { liveCollector = host, developmentCollector = host, developmentGateway = host, signingKey = "key" };
        using (var runtime = new Runtime(new RuntimeOptions { DataFolder = new DataFolder(Path.Combine(home, "Kova"), DataFolder.DefaultProfile) }))
        {
            AgreementPrefs.SaveAgreement(terms: true, privacy: true, optional: false);
            runtime.Settings.SetText("TestStore.Orders", $"order1 {Product} 0");   // paid while the game was closed
        }
        File.WriteAllText(Path.Combine(home, "Kova", "services.json"), JsonSerializer.Serialize(new { logs = LogSettings.Instance }, new JsonSerializerOptions { IncludeFields = true }));

        // A program ignores the end of its terminal if whoever started it did. The tests may have been started like that.
        var awaited = new List<string> { "Ready to play", $"The purchase {Product} was given" };
        var (said, code) = Run("env", ["--default-signal=HUP", "dotnet", Program], (program, line) =>
        {
            if (awaited.RemoveAll(line.StartsWith) > 0 && awaited.Count == 0)
                Process.Start("sh", ["-c", $"kill -HUP {program.Id}"]).Dispose();
        });
        Assert.That(said, Has.Some.StartsWith("First picture").And.Some.StartsWith("Ready to play").And.None.Contains("Exception"));
        Assert.That(code, Is.Zero);
        Assert.That(collector.Arrivals.Select(arrival => arrival.Name), Has.One.EqualTo("access").And.One.EqualTo("1300").And.One.EqualTo("playtime"));
        Assert.That(collector.Arrivals.SelectMany(arrival => arrival.Faults), Is.Empty);
        Assert.That(Path.Combine(home, "Kova", "profiles", "main", "cache", "qel_common_log_queue.jsonl"), Does.Not.Exist, "or the next start would send it again");
        Assert.That(File.ReadAllLines(Path.Combine(home, "Kova", "profiles", "main", "cache", "log.txt")).Length, Is.GreaterThan(said.Count), "the kits report only there");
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
    public void It_does_without_a_place_for_its_log()
    {
        File.CreateSymbolicLink(Path.Combine(new DataFolder(Path.Combine(home, "Kova"), DataFolder.DefaultProfile).Cache, "log.txt"), "/dev/full");
        Assert.That(Run("sh", ["-c", "exec dotnet \"$0\" 2>/dev/full", Program], video: "dummy").Code, Is.EqualTo(2), "what cannot be drawn, and not what cannot be said");
    }

    private static int FindFreePort()
    {
        using var probe = new TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        return ((IPEndPoint)probe.LocalEndpoint).Port;
    }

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
