namespace Sdk.Ads.Mediation;

/// <summary>The progress of the waterfall for one type of advertisement.</summary>
public sealed class WaterfallSlot(EAdType adType)
{
    public EAdType adType = adType;
    public EWaterfallState state;
    public int retryCount;
    public double askedAt;   // when the current load was requested
    public string? loadedAdUnitId;
    public EWaterfallTier? loadedTier;

    public bool IsLoading => state is EWaterfallState.LOADING_HIGH or EWaterfallState.LOADING_MEDIUM or EWaterfallState.LOADING_MAIN;

    public void Clear() => (state, loadedAdUnitId, loadedTier) = (EWaterfallState.IDLE, null, null);
}
