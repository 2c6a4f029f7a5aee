using Game.Play;

namespace Game.UI.Store.Packages;

/// <summary>Helps all views that offer packages for real money.</summary>
internal static class PackageOffers
{
    /// <summary>Whether the store is connected and offers the package to the player now.</summary>
    public static bool CanBuyPackage(this IPoolable view, string pid) =>
        view.HasStore() && DataBase.Current.GetStore().GetStoreIAP().FindItem(pid).IsAvailable();

    /// <summary>Waits until the player has closed the offer, and also the view that shows what was bought.</summary>
    public static async Task UntilClosed(this UIPopup offer, CancellationToken token)
    {
        await Wait.Until(() => !offer.IsOpen() && !offer.GetUIManager().IsShowingNews(), token);
    }
}
