using Game.Play;
using Game.UI.Store;
using Game.UI.Store.Money;

namespace Game.UI.Widgets;

/// <summary>What is offered to players who cannot pay.</summary>
internal static class CostHelp
{
    /// <param name="view">the button that was pressed</param>
    /// <param name="itemId">what lacks</param>
    /// <param name="missing">how much of it</param>
    /// <param name="onBought">goes on once the player has bought it</param>
    public static void Offer(UIObject view, int itemId, int missing, Action onBought)
    {
        if (itemId is ItemIds.Scrap or ItemIds.Plans && view.GetUIManager()?.FindPopup<UIPopupCashExchange>() is { } exchange)
        {
            exchange.Open();
            exchange.SetUp(itemId, missing, onBought);
            return;
        }
        TooPoor.Tell(view);
        if (itemId == ItemIds.Cash && view.GetInApp()?.IsReady() == true)
            view.GetUIManager()?.FindPopup<UIPopupCashIAP>()?.Open();
    }
}
