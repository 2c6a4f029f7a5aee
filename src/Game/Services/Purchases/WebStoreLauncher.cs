using Game.Platform.Accounts;
using Sdk.Support;

namespace Game.Services.Purchases;

/// <summary>Opens the maker's web store, which then knows the player: what he buys there comes with a letter.</summary>
public static class WebStoreLauncher
{
    /// <summary>Whether there is one, and the camp has told of it.</summary>
    public static bool IsKnown => WebStoreConfig.Instance.HasStore && DataBase.Current.GetOperationRank().IsUnlocked(OperationRankUnlock.WebShop);

    /// <param name="caller">who shows a toast while nobody is signed in</param>
    /// <param name="linkUrl">the page to open, or nothing for that of this game</param>
    /// <returns>Whether it has opened.</returns>
    public static bool Open(IPoolable caller, string linkUrl = "")
    {
        var id = AuthService.IsSignedIn ? AuthService.UserId : "";
        if (string.IsNullOrEmpty(id))
        {
            caller.GetUIManager().ShowToast(RowText.GetText("WebStore_SignIn"));
            return false;
        }
        Runtime.Current.Application.CopyText(id);
        Runtime.Current.Application.OpenAddress((linkUrl.Length > 0 ? linkUrl : WebStoreConfig.Instance.GetUrl()) + Uri.EscapeDataString(id));
        return true;
    }
}
