namespace Sdk.Logs;

/// <summary>What the common log needs to know about the game. Set once, at the start.</summary>
public sealed class QelCommonLogConfig
{
    /// <summary>The game's number at the collector.</summary>
    public int GameCode { get; set; }

    /// <summary>Whether this is the live game and not a developers' build.</summary>
    public bool IsService { get; set; }

    /// <summary>Returns the current player's id; null or empty while none has signed in.</summary>
    public Func<string?>? UserIdProvider { get; set; }

    public string? Os { get; set; }

    public string? Market { get; set; }

    public string? Country { get; set; }

    public float FlushIntervalSec { get; set; } = 30;

    /// <summary>As soon as this many logs are waiting, they are sent together.</summary>
    public int FlushThreshold { get; set; } = 100;

    public int MaxQueueSize { get; set; } = 1000;

    public bool TrackPlayTime { get; set; } = true;

    public bool VerboseLog { get; set; }

    /// <summary>The address for single logs; empty when no host is known.</summary>
    public string SingleUrl => IsService
        ? LogSettings.At(LogSettings.Instance.liveCollector, "/log/v1")
        : LogSettings.At(LogSettings.Instance.developmentGateway, "/dev/log/v1");

    /// <summary>The address for several logs at once; empty when no host is known.</summary>
    public string BulkUrl => LogSettings.At(IsService ? LogSettings.Instance.liveCollector : LogSettings.Instance.developmentCollector, "/log/v2");

    /// <summary>Whether the addresses and the key are known. Otherwise nothing is ever sent.</summary>
    public bool HasCollector => SingleUrl.Length > 0 && BulkUrl.Length > 0 && LogSettings.Instance.signingKey.Length > 0;
}
