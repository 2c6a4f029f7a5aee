using Sdk.Delivery;

namespace Sdk.Logs;

/// <summary>Where the maker collects logs, and under which number and key this game writes there: section "logs" of the services' settings.</summary>
public sealed class LogSettings
{
    public string liveCollector = "";
    public string developmentCollector = "";
    public string developmentGateway = "";   // takes single logs during development
    public string signingKey = "";           // never written to any log
    public int gameCode;
    public int developmentGameCode;

    public static LogSettings Instance
    {
        get => field ??= ServiceSettings.Read<LogSettings>("logs");
        set;
    }

    /// <summary>Empty when there is no host.</summary>
    internal static string At(string host, string path) => host.Length == 0 ? "" : host.TrimEnd('/') + path;
}
