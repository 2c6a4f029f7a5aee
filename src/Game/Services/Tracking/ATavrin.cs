namespace Game.Services.Tracking;

/// <summary>Reports to the maker's own log.</summary>
public sealed class ATavrin : Tracker
{
    /// <summary>Whether coupons can be used in this build.</summary>
    public static bool IsCouponEnabled() => true;

    /// <summary>The player is offered an advertisement with a reward.</summary>
    public static void LogRewardedAd(IPoolable ctx, int placement) => ctx.GetAdService()?.ReportOffer(placement);
}
