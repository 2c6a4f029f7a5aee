using Engine.UI;
using Game.UI.Common;
using Sdk.Support;

namespace Game.UI.Lobby.Side;

/// <summary>The side menu's entry that opens the page where coupons are redeemed.</summary>
public sealed class UISideMenuCoupon : UIObject, ISideMenuButton
{
    public required Button button;
    public required UICouponLink couponLink;

    protected override void Init() => button.Clicked += couponLink.Open;

    public void SetUp() => Entity.SetActive(DataBase.Current.GetOperationRank().IsUnlocked(OperationRankUnlock.Coupon));
}
