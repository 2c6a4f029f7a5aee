using Game.Play.Purchases;

namespace Game.UI.Store.Money;

/// <summary>What comes on top of the very first purchase, for whoever asks.</summary>
[InLobby]
public sealed class UIPopupFirstIAP : UIPopup, IShowsPurchases
{
    public required UIBannerFirstIAP bannerFirstIAP;

    protected override void OnOpen()
    {
        base.OnOpen();
        bannerFirstIAP.SetUp();
    }

    public void RefreshPurchases() => Close();
}
