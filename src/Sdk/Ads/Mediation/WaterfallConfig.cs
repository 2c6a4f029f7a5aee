namespace Sdk.Ads.Mediation;

/// <summary>How the waterfall goes on when nobody has an advertisement.</summary>
public sealed class WaterfallConfig
{
    public float retryIntervalSeconds = 30;
    public int maxRetryCount = 3;
    public bool enabled = true;

    /// <summary>The usual values.</summary>
    internal WaterfallConfig() { }

    /// <param name="retryIntervalSeconds">From one try of all tiers to the next.</param>
    /// <param name="maxRetryCount">After so many it gives up.</param>
    /// <param name="enabled">False loads nothing by itself.</param>
    public WaterfallConfig(float retryIntervalSeconds, int maxRetryCount, bool enabled)
    {
        if (!(retryIntervalSeconds > 0))
            throw new ArgumentException("retryIntervalSeconds must be greater than 0", nameof(retryIntervalSeconds));
        if (maxRetryCount <= 0)
            throw new ArgumentException("maxRetryCount must be greater than 0", nameof(maxRetryCount));
        (this.retryIntervalSeconds, this.maxRetryCount, this.enabled) = (retryIntervalSeconds, maxRetryCount, enabled);
    }
}

/// <summary>The prices at which units are offered, highest first.</summary>
public enum EWaterfallTier
{
    HIGH = 1,
    MEDIUM = 2,
    MAIN = 3,
}

/// <summary>While a tier loads, the state has its number.</summary>
public enum EWaterfallState
{
    IDLE = 0,
    LOADING_HIGH = 1,
    LOADING_MEDIUM = 2,
    LOADING_MAIN = 3,
    LOADED = 4,
    FAILED = 5,
}
