using Game.Play;

namespace Game.UI.Widgets;

internal static class CostHelp
{
    /// <summary>Helps out who cannot pay, or at least tells him so.</summary>
    /// <param name="view">the button that was pressed</param>
    /// <param name="itemId">what lacks</param>
    /// <param name="missing">how much of it</param>
    /// <param name="onBought">goes on once the player has bought it</param>
    public static void Offer(UIObject view, int itemId, int missing, Action onBought)
    {
        if (!view.GetUIManager().FindViews<IHelpsOut>().Any(seller => seller.TryHelp(itemId, missing, onBought)))
            TooPoor.Tell(view);
    }
}
