using Game.Platform.Accounts;
using Sdk.Support;

namespace Game.Services.Purchases;

/// <summary>Opens the maker's web store with the player's account. Purchases from there arrive by mail.</summary>
public static class WebStoreLauncher
{
    /// <summary>Whether there is a web store, and the camp has unlocked it.</summary>
    public static bool IsKnown => WebStoreConfig.Instance.HasStore && DataBase.Current.GetOperationRank().IsUnlocked(OperationRankUnlock.WebShop);

    /// <param name="caller">shows a toast if nobody is signed in</param>
    /// <param name="linkUrl">the page to open; empty for the page of this game</param>
    /// <returns>whether the page has opened</returns>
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
