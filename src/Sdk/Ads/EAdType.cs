namespace Sdk.Ads;

/// <summary>Types of advertisements as bits. Logs and listeners get their values.</summary>
[Flags]
public enum EAdType
{
    UNKNOWN = 0,
    REWARDED_VIDEO = 1,
    INTERSTITIAL_AD = 2,
    BANNER = 4,
    APP_OPENING = 8,
    NATIVE_OVERLAY = 16,

    /// <summary>Not a bit of its own, but a combination of others.</summary>
    PARTNER_BANNER = 6,
}

internal static class AdTypes
{
    /// <summary>Whether all bits of this type are in the other.</summary>
    public static bool IsWithin(this EAdType type, EAdType types) => (type & ~types) == 0;
}
