namespace Game.UI.Store.Packages;

internal static class PackageOffers
{
    /// <summary>Whether there is a store, and a package that the player can have now.</summary>
    public static bool CanBuyPackage(this SceneObject view, string pid) =>
        view.GetInApp()?.IsReady() == true && DataBase.Current.GetStore().GetStoreIAP().FindItem(pid).IsAvailable();
}
