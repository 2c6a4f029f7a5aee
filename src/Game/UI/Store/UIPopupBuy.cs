using Game.UI.Items;

namespace Game.UI.Store;

/// <summary>Asks before something is bought, and shows it.</summary>
[InLobby]
public sealed class UIPopupBuy : UIPopupPayment
{
    public required UIItem uiItem;

    /// <param name="itemId">what is bought</param>
    /// <param name="amount">how much of it</param>
    /// <param name="costItemId">what it costs</param>
    /// <param name="cost">how much of that</param>
    /// <param name="ok">called when the player agrees and can pay</param>
    /// <param name="cancel">called when he does not want to</param>
    public UIPopupBuy SetUp(int itemId, int amount, int costItemId, int cost, Action? ok, Action? cancel)
    {
        uiItem.SetUp(itemId, 0, amount, able: true);
        Ask(this.GetTableStore().FindItem(itemId).Name, costItemId, cost, ok, cancel);
        return this;
    }
}
