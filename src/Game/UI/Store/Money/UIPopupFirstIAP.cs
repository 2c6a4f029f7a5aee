using Game.Play.Purchases;

namespace Game.UI.Store.Money;

/// <summary>Explains the gift for the player's first purchase.</summary>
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
