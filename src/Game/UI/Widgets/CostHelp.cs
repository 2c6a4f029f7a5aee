using Game.Play;

namespace Game.UI.Widgets;

internal static class CostHelp
{
    /// <summary>Offers to sell the player what he lacks to pay a price, or at least tells him what is missing.</summary>
    /// <param name="view">the button that was pressed</param>
    /// <param name="itemId">the item of which the player has too little</param>
    /// <param name="missing">how much is missing</param>
    /// <param name="onBought">called when the player has bought it</param>
    public static void Offer(UIObject view, int itemId, int missing, Action onBought)
    {
        if (!view.GetUIManager().FindViews<IHelpsOut>().Any(seller => seller.TryHelp(itemId, missing, onBought)))
            TooPoor.Tell(view);
    }
}
