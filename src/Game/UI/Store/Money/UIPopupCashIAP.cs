using Game.Play.Purchases;

namespace Game.UI.Store.Money;

/// <summary>Sells gems wherever they are short.</summary>
[InLobby]
public sealed class UIPopupCashIAP : UIPopup, IShowsPurchases
{
    public required UIBannerFirstIAP bannerFirstIAP;
    public required UIStoreIAP uiStoreIAP;

    protected override void OnOpen()
    {
        base.OnOpen();
        Refresh();
    }

    public void Refresh()
    {
        uiStoreIAP.SetUp();
        bannerFirstIAP.SetUp();
    }

    public void RefreshPurchases()
    {
        if (IsOpen())
            Refresh();
    }
}
