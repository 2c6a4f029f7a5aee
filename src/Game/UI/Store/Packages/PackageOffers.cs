using Game.Play;

namespace Game.UI.Store.Packages;

/// <summary>What all who offer something for money need to know.</summary>
internal static class PackageOffers
{
    /// <summary>Whether there is a store, and a package that the player can have now.</summary>
    public static bool CanBuyPackage(this IPoolable view, string pid) =>
        view.GetInApp()?.IsReady() == true && DataBase.Current.GetStore().GetStoreIAP().FindItem(pid).IsAvailable();

    /// <summary>Ends when the player has closed the offer, and seen what he has bought.</summary>
    public static async Task UntilClosed(this UIPopup offer, CancellationToken token)
    {
        await Wait.Until(() => !offer.IsOpen() && !offer.GetUIManager().IsShowingNews(), token);
    }
}
