/*
 * Turns a step in an advertisement's life into the short record that logs and listeners share. The
 * state alone picks the letter, through CodeOf, and Of then decides whether placement, tier and
 * impression details belong to that step. Several states of different formats map to one letter,
 * so the letter alone does not tell them apart.
 */
namespace Sdk.Ads.Reports;

/// <summary>
/// What logs and listeners get about one step of an advertisement. The meaning of the code depends on the type: "c" is the end of a
/// rewarded advertisement, and for others that it was seen.
/// </summary>
internal readonly record struct AdEvent(string Code, int PlacementId, int Tier, IAdImpressionData? Impression)
{
    /// <summary>
    /// Stands for both placement and tier in failures and fill requests, which belong to no
    /// placement. QelAdLogHelper demands a positive placement for the other letters, but not for
    /// "l" and "f".
    /// </summary>
    private const int Nowhere = -1;

    /// <summary>
    /// Failures replace the passed impression by an AdLoadError: REWARDED_VIDEO_FAILED with
    /// placement 7 gives "f", -1, -1 and reason 2, while REWARDED_VIDEO_FAILED_TO_PLAY gives reason
    /// 3. The last arm drops the impression even if one was passed.
    /// </summary>
    public static AdEvent Of(ELogState state, int placementId, int tier, IAdImpressionData? impression) => state switch
    {
        ELogState.REWARDED_VIDEO_FAILED or ELogState.INTERSTITIAL_AD_FAILED or ELogState.APP_OPENING_FAILED or ELogState.BANNER_FAILED =>
            new(CodeOf(state), Nowhere, Nowhere, new AdLoadError(AdLoadError.NotLoaded)),
        ELogState.REWARDED_VIDEO_FAILED_TO_PLAY => new(CodeOf(state), Nowhere, Nowhere, new AdLoadError(AdLoadError.NotPlayed)),
        ELogState.REWARDED_VIDEO_FILL_REQUEST or ELogState.INTERSTITIAL_AD_FILL_REQUEST or ELogState.APP_OPENING_FILL_REQUEST
            or ELogState.BANNER_FILL_REQUEST => new(CodeOf(state), Nowhere, Nowhere, impression),
        ELogState.REWARDED_VIDEO_REWARDED or ELogState.INTERSTITIAL_AD_DISMISSED or ELogState.INTERSTITIAL_AD_REWARDED
            or ELogState.APP_OPENING_DISMISSED or ELogState.BANNER_SHOWN => new(CodeOf(state), placementId, tier, impression),
        _ => new(CodeOf(state), placementId, tier, null),
    };

    /// <summary>
    /// A state without an arm gives an empty code, which QelAdLogHelper refuses to send.
    /// </summary>
    public static string CodeOf(ELogState state) => state switch
    {
        ELogState.REWARDED_VIDEO_EXPOSED or ELogState.INTERSTITIAL_AD_EXPOSED or ELogState.PARTNER_BANNER_EXPOSED
            or ELogState.APP_OPENING_EXPOSED or ELogState.BANNER_EXPOSED => "p",
        ELogState.REWARDED_VIDEO_PLAYED or ELogState.INTERSTITIAL_AD_PLAYED or ELogState.APP_OPENING_PLAYED => "s",
        ELogState.REWARDED_VIDEO_CLOSED or ELogState.INTERSTITIAL_AD_SHOWN or ELogState.APP_OPENING_SHOWN => "c",
        ELogState.REWARDED_VIDEO_REWARDED or ELogState.INTERSTITIAL_AD_DISMISSED or ELogState.INTERSTITIAL_AD_REWARDED
            or ELogState.PARTNER_BANNER_SHOWN or ELogState.APP_OPENING_DISMISSED or ELogState.BANNER_SHOWN => "r",
        ELogState.REWARDED_VIDEO_FAILED or ELogState.REWARDED_VIDEO_FAILED_TO_PLAY or ELogState.INTERSTITIAL_AD_FAILED
            or ELogState.APP_OPENING_FAILED or ELogState.BANNER_FAILED => "f",
        ELogState.REWARDED_VIDEO_FILL_REQUEST or ELogState.INTERSTITIAL_AD_FILL_REQUEST or ELogState.APP_OPENING_FILL_REQUEST
            or ELogState.BANNER_FILL_REQUEST => "l",
        ELogState.PARTNER_BANNER_CLICKED or ELogState.BANNER_CLICKED => "k",
        _ => "",
    };
}
