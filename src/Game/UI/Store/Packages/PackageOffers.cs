using Engine.Input;
using Engine.UI;
using Game.Play;

namespace Game.UI.Store.Packages;

/// <summary>What all who offer something for money need to know.</summary>
internal static class PackageOffers
{
    /// <summary>Whether there is a store, and a package that the player can have now.</summary>
    public static bool CanBuyPackage(this IPoolable view, string pid) =>
        view.GetInApp()?.IsReady() == true && DataBase.Current.GetStore().GetStoreIAP().FindItem(pid).IsAvailable();

    /// <summary>For an offer that nobody has asked for: whoever hurries on with a key or a game pad closes it, and buys nothing.</summary>
    public static void SuggestClosing(this UIPopup offer)
    {
        var exit = offer.Entity.GetAllInChildren<Shortcut>().Find(one => one.Keys.Contains(Key.Escape));
        Runtime.Current.Interface.Focus.Set(exit?.Entity.Get<Element>());
    }

    /// <summary>Ends when the player has closed the offer, and seen what he has bought.</summary>
    public static async Task UntilClosed(this UIPopup offer, CancellationToken token)
    {
        offer.SuggestClosing();
        await Wait.Until(() => !offer.IsOpen() && offer.GetUIManager()?.IsShowingNews() != true, token);
    }
}
