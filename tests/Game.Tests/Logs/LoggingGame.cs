using Engine.Storage;
using LogsProgram;
using Sdk.Logs;

namespace Game.Tests.Logs;

/// <summary>A game whose logs go to a collector beside it. What it leaves in its folder, the next one finds.</summary>
internal sealed class LoggingGame : IDisposable
{
    private readonly TestGame game;

    public LoggingGame(string folder, Collector? collector = null, bool hasFonts = false)
    {
        Wire = CollectorWire.Lay(collector);
        game = new TestGame(options: new RuntimeOptions { DataFolder = new DataFolder(folder), HasFonts = hasFonts });
        QelCommonLog.Reset();
    }

    public Collector Collector => Wire.Collector;

    public CollectorWire Wire { get; }

    public Runtime Runtime => game.Runtime;

    /// <summary>Null while nobody has signed in.</summary>
    public string? User { get; set; } = "ann";

    public IEnumerable<string> ArrivedNames => Collector.Arrivals.Select(arrival => arrival.Name);

    public void Initialize(Action<QelCommonLogConfig>? change = null)
    {
        var config = new QelCommonLogConfig { GameCode = 7, IsService = true, UserIdProvider = () => User, Os = "i", Market = "appstore", Country = "KR" };
        change?.Invoke(config);
        QelCommonLog.Initialize(config);
    }

    public void Step(double seconds) => game.Step(seconds);

    public void ExpectError(string text) => game.ExpectError(text);

    /// <summary>Ends the process as the player does, or as a crash does when this is not called.</summary>
    public void Quit() => Runtime.Application.End();

    public void Dispose()
    {
        game.Dispose();
        CollectorWire.Cut();
    }
}
