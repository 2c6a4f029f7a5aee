namespace Game.UI.Store.Packages;

/// <summary>The packages that the game itself offers, each at the first moment at which it helps, and never again.</summary>
internal static class PackageOffers
{
    private const int Offered = 2;

    /// <summary>Whether there is a store, and a package that the player can have now.</summary>
    public static bool CanBuyPackage(this IPoolable view, string pid) =>
        view.GetInApp()?.IsReady() == true && DataBase.Current.GetStore().GetStoreIAP().FindItem(pid).IsAvailable();

    public static bool WasOffered(string pid) => FindRecord(pid) is { } record && DataBase.Current.GetRecord().GetRecord(record, 0) == Offered;

    public static void Remember(string pid)
    {
        if (FindRecord(pid) is { } record)
            DataBase.Current.GetRecord().SetRecord(record, Offered);
    }

    // A defeat is an occasion for the same packages, and looks there too.
    private static RecordType? FindRecord(string pid) => pid switch
    {
        ProductIds.ArmourPackage => RecordType.ShowPackageEquipA,
        ProductIds.NewcomerPackage => RecordType.ShowPackageNewbie,
        _ => null,
    };
}
