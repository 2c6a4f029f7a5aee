using Engine.Storage;
using LogsProgram;
using Sdk.Logs;

namespace Game.Tests.Logs;

/// <summary>A game whose logs go to a collector in the same process. The next game in the same folder finds what this one has left.</summary>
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

    /// <summary>The id of the player; null while nobody has signed in.</summary>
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

    /// <summary>Quits the game like a player. Without this call, disposing it is like a crash.</summary>
    public void Quit() => Runtime.Application.End();

    public void Dispose()
    {
        game.Dispose();
        CollectorWire.Cut();
    }
}
