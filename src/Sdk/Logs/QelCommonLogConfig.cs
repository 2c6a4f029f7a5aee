namespace Sdk.Logs;

/// <summary>What the common log has to know of the game. Filled once, at the start.</summary>
public sealed class QelCommonLogConfig
{
    /// <summary>The game's number at the collector.</summary>
    public int GameCode { get; set; }

    /// <summary>Whether players play, and not developers.</summary>
    public bool IsService { get; set; }

    /// <summary>Gives the current player, and nothing before he has signed in.</summary>
    public Func<string?>? UserIdProvider { get; set; }

    public string? Os { get; set; }

    public string? Market { get; set; }

    public string? Country { get; set; }

    public float FlushIntervalSec { get; set; } = 30;

    /// <summary>So many logs are sent at once, and as soon as there are so many.</summary>
    public int FlushThreshold { get; set; } = 100;

    public int MaxQueueSize { get; set; } = 1000;

    public bool TrackPlayTime { get; set; } = true;

    public bool VerboseLog { get; set; }

    /// <summary>Takes one log; empty when no host is known.</summary>
    public string SingleUrl => IsService
        ? LogSettings.At(LogSettings.Instance.liveCollector, "/log/v1")
        : LogSettings.At(LogSettings.Instance.developmentGateway, "/dev/log/v1");

    /// <summary>Takes many.</summary>
    public string BulkUrl => LogSettings.At(IsService ? LogSettings.Instance.liveCollector : LogSettings.Instance.developmentCollector, "/log/v2");

    /// <summary>Without these nothing is ever sent.</summary>
    public bool HasCollector => SingleUrl.Length > 0 && BulkUrl.Length > 0 && LogSettings.Instance.signingKey.Length > 0;
}
