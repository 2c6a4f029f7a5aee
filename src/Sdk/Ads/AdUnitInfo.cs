namespace Sdk.Ads;

/// <summary>One unit of the network as the game lists it.</summary>
/// <param name="adType">What it shows.</param>
/// <param name="adUnitId">Its name with the network.</param>
/// <param name="tier">Its price, as <see cref="Mediation.EWaterfallTier"/>.</param>
public sealed class AdUnitSheetData(EAdType adType, string adUnitId, int tier)
{
    public EAdType adType = adType;
    public string adUnitId = adUnitId;
    public int tier = tier;
}

/// <summary>What a unit knows of itself.</summary>
public sealed class AdUnitInfo
{
    public AdUnitSheetData? sheetData;

    // Each is asked or told with the number of the placement.
    public Func<int, bool>? showCondition;
    public Action<int>? onBeforeShow;
    public Action<int>? onAfterShow;
}
