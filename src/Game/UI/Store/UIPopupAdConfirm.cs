using Engine.UI;
using Game.Services.Ads;
using Game.UI.Common;

namespace Game.UI.Store;

[InLobby, InRun]
public sealed class UIPopupAdConfirm : UIPopupDailyConfirm, IAdQuestion
{
    public required UIBannerNoAd bannerNoAd;
    public required Text txtReward;

    protected override string SkipKey => "ConfirmAd";

    public void Ask(int placement, Action whenConfirmed)
    {
        var key = $"Ads_Brings_{placement}";
        txtReward.SetLocalizedText(TextQueries.Has(key) ? key : "Ads_Brings");
        Ask(whenConfirmed);
    }

    protected override void OnOpen()
    {
        bannerNoAd.SetUp();
        base.OnOpen();
    }
}
