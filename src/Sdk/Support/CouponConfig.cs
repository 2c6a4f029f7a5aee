namespace Sdk.Support;

/// <summary>Where players enter coupons.</summary>
public sealed class CouponConfig
{
    private static CouponConfig? instance;

    public string devCouponUrl = "https://coupon-dev.ambergate.example/?id=1";
    public string liveCouponUrl = "https://coupon.ambergate.example/?id=1";
    public bool appendUid = true;
    public string uidQueryKey = "uid";

    public static CouponConfig Instance
    {
        get => instance ??= SupportSettings.Read<CouponConfig>();
        set => instance = value;
    }

    public string GetUrl(bool live) => live ? liveCouponUrl : devCouponUrl;
}
