using System.Numerics;
using Engine.UI;
using Game.Play.Purchases;
using Game.UI.Store.Money;

namespace Game.UI.Store.Packages;

/// <summary>The packages that can be bought again each day, week or month, and the free package of the day.</summary>
[InLobby]
public sealed class UIPopupRepeatPackage : UIPopup, IShowsPurchases
{
    // How much smaller the window is while it has nothing but the free package.
    private static readonly Vector2 purchasesSize = new(800, 190);

    public required Element panel;
    public required Entity purchases;   // the tabs and the bar of gifts; hidden while no store is connected
    public required UIStorePackageReward packageReward;
    public required UISideMenuFirstIAP sideMenuFirstIAP;
    public required Entity redDot;

    private UIPanelRepeatPackage[] panels = [];
    private Vector2 fullSize;
    private UIRepeatPackageTab[] tabs = [];

    protected override void Init()
    {
        base.Init();
        fullSize = panel.Size;
        panels = [.. Entity.GetAllInChildren<UIPanelRepeatPackage>(includeInactive: true)];
        tabs = [.. Entity.GetAllInChildren<UIRepeatPackageTab>(includeInactive: true)];
        foreach (var tab in tabs)
            tab.OnSelect += ShowPanel;
        foreach (var period in panels)
            period.OnFreeTaken += RefreshRedDot;
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        tabs[0].Select();
        Refresh();
        RefreshRedDot();
    }

    public void RefreshPurchases()
    {
        if (IsOpen())
            Refresh();
    }

    private void Refresh()
    {
        foreach (var period in panels)
            period.SetUp();
        packageReward.SetUp();
        purchases.SetActive(this.HasStore());
        panel.Size = this.HasStore() ? fullSize : fullSize - purchasesSize;
        sideMenuFirstIAP.SetUp();
    }

    private void RefreshRedDot() => redDot.SetActive(this.GetAdService()?.HasPackageAd() == true);

    private void ShowPanel(int type)
    {
        foreach (var period in panels)
            period.Entity.SetActive(period.packageType == (RepeatPackageType)type);
        RefreshRedDot();   // the opened panel may have begun a new day, with a new free package
    }
}
