using Game.Services.Ads;
using Game.UI.Common;

namespace Game.UI.Store;

/// <summary>Asks before an advertisement with a reward.</summary>
[InLobby, InRun]
public sealed class UIPopupAdConfirm : UIPopupDailyConfirm, IAdQuestion
{
    public required UIBannerNoAd bannerNoAd;

    protected override string SkipKey => "ConfirmAd";

    protected override void OnOpen()
    {
        bannerNoAd.SetUp();
        base.OnOpen();
    }
}
