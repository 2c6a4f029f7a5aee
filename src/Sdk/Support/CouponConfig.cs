namespace Sdk.Support;

/// <summary>Where players enter coupons. Without an address it is the page of our own.</summary>
public sealed class CouponConfig
{
    private static CouponConfig? instance;

    public string devCouponUrl = "";
    public string liveCouponUrl = "";
    public bool appendUid = true;
    public string uidQueryKey = "uid";

    public static CouponConfig Instance
    {
        get => instance ??= SupportSettings.Read<CouponConfig>();
        set => instance = value;
    }

    public string GetUrl(bool live) => HousePages.Find(live ? liveCouponUrl : devCouponUrl, "coupon");
}
