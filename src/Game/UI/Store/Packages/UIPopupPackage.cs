using Game.Play;
using Game.Play.Purchases;
using Game.UI.Store.Money;

namespace Game.UI.Store.Packages;

/// <summary>Offers a single package at the right moment.</summary>
[InLobby]
public sealed class UIPopupPackage : UIPopup, IShowsPurchases
{
    private const float CalmSec = 0.3f;
    private const float PatienceSec = 3;

    public required UIBannerFirstIAP bannerFirstIAP;

    private UIStorePackageItem[] packages = [];

    protected override void Init()
    {
        base.Init();
        packages = [.. Entity.GetAllInChildren<UIStorePackageItem>(includeInactive: true)];
        foreach (var package in packages)
            package.Ended += Close;
    }

    /// <summary>Begins the offer if necessary, and shows it if the player can buy the package.</summary>
    /// <returns>whether the popup is open</returns>
    public bool SetUp(string pid)
    {
        if (!this.HasStore())
            return false;
        DataBase.Current.GetStore().RegiestPackage(pid);
        if (!this.CanBuyPackage(pid) || !Array.Exists(packages, package => package.Pid == pid))
            return false;
        Open();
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
    /// Begins the offer and shows it once nothing else is open any more. A player who goes to another page meanwhile finds it in the
    /// side menu.
    /// </summary>
    /// <returns>whether the popup was shown</returns>
    public async Task<bool> OfferNext(string pid)
    {
        DataBase.Current.GetStore().RegiestPackage(pid);
        if (this.GetMode<LobbyMode>() is not { } lobby)
            return false;
        var (page, views) = (lobby.GetCurrentPage(), this.GetUIManager());
        await Wait.Seconds(CalmSec, GetCancellationToken());
        return await Wait.Until(() => !views.HasOpenPopup() && !views.IsShowingNews(), PatienceSec, GetCancellationToken())
            && lobby.GetCurrentPage() == page && SetUp(pid);
    }

    public void RefreshPurchases()
    {
        if (IsOpen())
            Close();
    }
}
