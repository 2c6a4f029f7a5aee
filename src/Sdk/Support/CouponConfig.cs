namespace Sdk.Support;

/// <summary>The address where players enter coupons. Without one the game's own page is used.</summary>
public sealed class CouponConfig
{
    public string devCouponUrl = "";
    public string liveCouponUrl = "";
    public bool appendUid = true;
    public string uidQueryKey = "uid";

    public static CouponConfig Instance
    {
        get => field ??= SupportSettings.Read<CouponConfig>();
        set;
    }

    public string GetUrl(bool live) => HousePages.Find(live ? liveCouponUrl : devCouponUrl, "coupon");
}
