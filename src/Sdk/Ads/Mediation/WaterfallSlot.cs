namespace Sdk.Ads.Mediation;

/// <summary>How far the waterfall is with one type of advertisements.</summary>
public sealed class WaterfallSlot(EAdType adType)
{
    public EAdType adType = adType;
    public EWaterfallState state;
    public int retryCount;
    public double askedAt;   // for the load that is on its way
    public string? loadedAdUnitId;
    public EWaterfallTier? loadedTier;

    public bool IsLoading => state is EWaterfallState.LOADING_HIGH or EWaterfallState.LOADING_MEDIUM or EWaterfallState.LOADING_MAIN;

    public void Clear() => (state, loadedAdUnitId, loadedTier) = (EWaterfallState.IDLE, null, null);
}
