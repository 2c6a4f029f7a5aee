using Game.UI.Items;

namespace Game.UI.Store;

/// <summary>Asks before a purchase for a currency, and shows the goods.</summary>
[InLobby]
public sealed class UIPopupBuy : UIPopupPayment
{
    public required UIItem uiItem;

    /// <param name="itemId">the item that is sold</param>
    /// <param name="amount">how many pieces are sold</param>
    /// <param name="costItemId">the currency</param>
    /// <param name="cost">the price in that currency</param>
    /// <param name="ok">called when the player agrees and can pay</param>
    /// <param name="cancel">called when the player declines</param>
    public UIPopupBuy SetUp(int itemId, int amount, int costItemId, int cost, Action? ok, Action? cancel)
    {
        uiItem.SetUp(itemId, amount);
        Ask(this.GetTableStore().FindItem(itemId).Name, costItemId, cost, ok, cancel);
        return this;
    }
}
