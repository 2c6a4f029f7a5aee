using Engine.UI;
using Game.Play.Purchases;

namespace Game.UI.Store.Gems;

/// <summary>Shows how many of the player's gems were bought and how many came for free.</summary>
[InLobby]
public sealed class UIPopupPayedCash : UIPopup, IShowsPurchases
{
    public required Text payedCash;
    public required Text freeCash;

    protected override void OnOpen()
    {
        base.OnOpen();
        RefreshPurchases();
    }

    public void RefreshPurchases()
    {
        var payed = DataBase.Current.GetRecord().GetRecord(RecordType.PayedCash, 0);
        payedCash.Content = $"{payed}";
        freeCash.Content = $"{DataBase.Current.GetLobby().GetInventory().GetAmount(ItemIds.Cash) - payed}";
    }
}
