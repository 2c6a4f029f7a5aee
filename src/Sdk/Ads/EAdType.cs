namespace Sdk.Ads;

/// <summary>The types of advertisements, as bits that can be combined. Logs contain these numbers, so they must not change.</summary>
[Flags]
public enum EAdType
{
    UNKNOWN = 0,
    REWARDED_VIDEO = 1,
    INTERSTITIAL_AD = 2,
    BANNER = 4,
    APP_OPENING = 8,
    NATIVE_OVERLAY = 16,

    /// <summary>No bit of its own, but INTERSTITIAL_AD and BANNER together.</summary>
    PARTNER_BANNER = 6,
}

internal static class AdTypes
{
    public static bool IsWithin(this EAdType type, EAdType types) => (type & ~types) == 0;
}
