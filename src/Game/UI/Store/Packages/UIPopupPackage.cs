using Game.Play.Purchases;
using Game.UI.Lobby.World;
using Game.UI.Store.Money;

namespace Game.UI.Store.Packages;

/// <summary>Offers a single package, at a moment at which it helps.</summary>
[InLobby]
public sealed class UIPopupPackage : UIPopup, IShowsPurchases
{
    public required UIBannerFirstIAP bannerFirstIAP;

    private UIStorePackageItem[] packages = [];

    protected override void Init()
    {
        base.Init();
        packages = [.. Entity.GetAllInChildren<UIStorePackageItem>(includeInactive: true)];
    }

    protected override void OnClose()
    {
        base.OnClose();
        this.GetUIManager()?.FindPage<UIPageLobbyWorld>()?.sideMenuButtons.SetUp();
    }

    /// <summary>Begins the offer, if it has not begun, and shows it. Nothing opens when the player cannot have it.</summary>
    /// <returns>whether it is open</returns>
    public bool SetUp(string pid)
    {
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

    public void RefreshPurchases()
    {
        if (IsOpen())
            Close();
    }
}
