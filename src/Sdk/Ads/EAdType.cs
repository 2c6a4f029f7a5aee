namespace Sdk.Ads;

/// <summary>Bits, whose values logs and listeners get.</summary>
[Flags]
public enum EAdType
{
    UNKNOWN = 0,
    REWARDED_VIDEO = 1,
    INTERSTITIAL_AD = 2,
    BANNER = 4,
    APP_OPENING = 8,
    NATIVE_OVERLAY = 16,

    /// <summary>No bit of its own.</summary>
    PARTNER_BANNER = 6,
}

internal static class AdTypes
{
    /// <summary>True when it has no bit that the others lack.</summary>
    public static bool IsWithin(this EAdType type, EAdType types) => (type & ~types) == 0;
}
