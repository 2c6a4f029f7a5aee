using Game.Play;
using Game.Play.Purchases;
using Game.UI.Store.Money;

namespace Game.UI.Store.Packages;

/// <summary>Offers a single package, when the game finds a fitting moment or when the player presses its entry in the side menu.</summary>
[InLobby]
public sealed class UIPopupPackage : UIPopup, IShowsPurchases
{
    private const float CalmSec = 0.3f;
    private const float PatienceSec = 3;
    private const int Offered = 2;

    public required UIBannerFirstIAP bannerFirstIAP;

    private UIStorePackageItem[] packages = [];

    protected override void Init()
    {
        base.Init();
        packages = [.. Entity.GetAllInChildren<UIStorePackageItem>(includeInactive: true)];
        foreach (var package in packages)
            package.Ended += Close;
    }

    /// <summary>Starts the time of the offer if it has not started yet, and shows the package if the player can buy it.</summary>
    /// <returns>whether the popup is open</returns>
    public bool SetUp(string pid)
    {
        if (!this.HasStore())
            return false;
        DataBase.Current.GetStore().RegiestPackage(pid);
        if (!this.CanBuyPackage(pid) || !Array.Exists(packages, package => package.Pid == pid))
            return false;
        Open();
        if (OccasionOf(pid) is { } occasion)
            DataBase.Current.GetRecord().SetRecord(occasion, Offered);
        foreach (var package in packages)
        {
            if (package.Pid == pid)
                package.SetUp();
            else
                package.Close();
        }
        bannerFirstIAP.SetUp();
        return true;
    }

    /// <summary>
    /// Starts the time of the offer, and shows the package as soon as no other view is open. If the player goes to another page before that, the package is
    /// only in the side menu.
    /// </summary>
    /// <returns>whether the popup was shown</returns>
    public async Task<bool> OfferNext(string pid)
    {
        if (!this.HasStore() || this.GetMode<LobbyMode>() is not { } lobby
            || (OccasionOf(pid) is { } occasion && DataBase.Current.GetRecord().GetRecord(occasion, 0) == Offered))
            return false;
        DataBase.Current.GetStore().RegiestPackage(pid);
        var (page, views) = (lobby.GetCurrentPage(), this.GetUIManager());
        await Wait.Seconds(CalmSec, GetCancellationToken());
        return await Wait.Until(() => !views.HasOpenPopup() && !views.IsShowingNews(), PatienceSec, GetCancellationToken())
            && lobby.GetCurrentPage() == page && SetUp(pid);
    }

    // Where it is noted that the player has seen the package. Several occasions lead to these two, and only the first of them may bring it.
    private static RecordType? OccasionOf(string pid) => pid switch
    {
        ProductIds.ArmourPackage => RecordType.ShowPackageEquipA,
        ProductIds.NewcomerPackage => RecordType.ShowPackageNewbie,
        _ => null,
    };

    public void RefreshPurchases() => Close();
}
