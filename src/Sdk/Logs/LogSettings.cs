using Sdk.Delivery;

namespace Sdk.Logs;

/// <summary>The addresses of the maker's collectors, and the key with which the game signs its logs: section "logs" of the services' settings.</summary>
public sealed class LogSettings
{
    public string liveCollector = "";
    public string developmentCollector = "";
    public string developmentGateway = "";   // the server that accepts single logs from builds for developers
    public string signingKey = "";           // must never appear in a log
    public int gameCode;
    public int developmentGameCode;

    public static LogSettings Instance
    {
        get => field ??= ServiceSettings.Read<LogSettings>("logs");
        set;
    }

    public bool HasCollector => liveCollector.Length > 0 || developmentCollector.Length > 0;

    /// <summary>The full address; empty when there is no host.</summary>
    internal static string At(string host, string path) => host.Length == 0 ? "" : host.TrimEnd('/') + path;
}
