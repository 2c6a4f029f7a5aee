namespace Sdk.Support;

/// <summary>Where players enter coupons. Without an address it is the page of our own.</summary>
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
