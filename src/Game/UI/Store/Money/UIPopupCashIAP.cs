/*
 * Shows the gem packs and the first purchase gift, filled again at each opening, and offers itself
 * through TryHelp when the player lacks gems.
 */
using Game.Play;
using Game.Play.Purchases;
using Game.UI.Widgets;

namespace Game.UI.Store.Money;

/// <summary>Sells gems, wherever the player has too few.</summary>
[InLobby]
public sealed class UIPopupCashIAP : UIPopup, IShowsPurchases, IHelpsOut
{
    public required UIBannerFirstIAP bannerFirstIAP;
    public required UIStoreIAP uiStoreIAP;

    protected override void OnOpen()
    {
        base.OnOpen();
        Refresh();
    }

    public bool TryHelp(int lackingItem, int lackingAmount, Action bought)
    {
        // False means that this popup can't help and stays as it is, for example when scrap is
        // lacking.
        if (lackingItem != ItemIds.Cash || !this.HasStore())
            return false;
        TooPoor.Tell(this);
        Open();
        return true;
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
