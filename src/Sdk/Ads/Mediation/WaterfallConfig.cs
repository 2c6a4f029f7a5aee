namespace Sdk.Ads.Mediation;

/// <summary>How long the waterfall waits when no ad unit has an advertisement, and how often it tries again.</summary>
public sealed class WaterfallConfig
{
    public float retryIntervalSeconds = 30;
    public int maxRetryCount = 3;
    public bool enabled = true;

    internal WaterfallConfig() { }

    /// <param name="retryIntervalSeconds">the time between two tries of all prices</param>
    /// <param name="maxRetryCount">the number of tries after which the waterfall gives up</param>
    /// <param name="enabled">when false, nothing is loaded automatically</param>
    public WaterfallConfig(float retryIntervalSeconds, int maxRetryCount, bool enabled)
    {
        if (!(retryIntervalSeconds > 0))
            throw new ArgumentException("retryIntervalSeconds must be greater than 0", nameof(retryIntervalSeconds));
        if (maxRetryCount <= 0)
            throw new ArgumentException("maxRetryCount must be greater than 0", nameof(maxRetryCount));
        (this.retryIntervalSeconds, this.maxRetryCount, this.enabled) = (retryIntervalSeconds, maxRetryCount, enabled);
    }
}

/// <summary>The price levels of ad units, the highest first.</summary>
public enum EWaterfallTier
{
    HIGH = 1,
    MEDIUM = 2,
    MAIN = 3,
}

/// <summary>The state of a waterfall. While a price level is loading, the state has the number of that level.</summary>
public enum EWaterfallState
{
    IDLE = 0,
    LOADING_HIGH = 1,
    LOADING_MEDIUM = 2,
    LOADING_MAIN = 3,
    LOADED = 4,
    FAILED = 5,
}
