namespace Sdk.Ads;

/// <summary>An ad unit, that is, a source of advertisements at the network, as the game lists it: its type, its id and its price level.</summary>
/// <param name="adType">the type of advertisement that the unit shows</param>
/// <param name="adUnitId">the id of the unit at the network</param>
/// <param name="tier">the price of the unit, as <see cref="Mediation.EWaterfallTier"/></param>
public sealed class AdUnitSheetData(EAdType adType, string adUnitId, int tier)
{
    public EAdType adType = adType;
    public string adUnitId = adUnitId;
    public int tier = tier;
}

public sealed class AdUnitInfo
{
    public AdUnitSheetData? sheetData;

    // All callbacks get the number of the placement: the occasion in the game for which the advertisement is shown.
    public Func<int, bool>? showCondition;
    public Action<int>? onBeforeShow;
    public Action<int>? onAfterShow;
}
