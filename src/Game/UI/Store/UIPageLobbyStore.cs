using Engine.UI;
using Game.Play.Purchases;
using Game.UI.Common;
using Game.UI.Store.Bargains;
using Game.UI.Store.Gems;
using Game.UI.Store.Money;
using Game.UI.Store.Parcels;
using Game.UI.Store.Vip;
using Game.UI.Widgets;

namespace Game.UI.Store;

[InLobby]
public sealed class UIPageLobbyStore : UIPage, IShowsPurchases
{
    public required LayoutGroup rtContents;
    public required UIBannerFirstIAP bannerFirstIAP;
    public required UIBannerVip bannerVip;
    public required UIStoreRandom uiStoreRandom;
    public required UIStoreCash uiStoreCash;
    public required UIStoreIAP uiStoreIAP;
    public required UISummonEquip uiSummonEquip;
    public required Button btnSummonEquipInfo;

    private bool isFirstVisit;
    private float vipWidth;   // width of the banner for passes while the banner for the first purchase is beside it

    protected override void Init()
    {
        base.Init();
        vipWidth = bannerVip.Entity.Get<Element>()!.Width;
        ViewOrder.Raise(this, ViewOrder.Backdrop);
        btnSummonEquipInfo.Clicked += () => this.GetUIManager().FindPopup<UIPopupSummonEquipInfo>()?.Open();
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        uiStoreRandom.LogAdOffer();
        uiSummonEquip.LogAdOffer();
        isFirstVisit = !DataBase.Current.GetTutorial().IsCompleted(Lesson.Store);
        this.TeachOnce(Lesson.Store);   // explains today's offers at the top, so the page does not scroll to the parcels yet
        RebuildLayout();
        if (!isFirstVisit)
            ShowParcels();
        TrackingEvents.LogNumberedStep(this.GetTracking(), "store:open");
    }

    protected override void Fill()
    {
        ShowBanners();
        uiStoreRandom.SetUp();
        uiStoreCash.SetUp();
        uiStoreIAP.SetUp();
        uiSummonEquip.SetUp();
    }

    /// <summary>Updates everything that a purchase can change.</summary>
    public void Refresh()
    {
        ShowBanners();
        uiStoreRandom.RefreshCosts();
        uiStoreCash.RefreshCosts();
        uiStoreIAP.SetUp();
        uiSummonEquip.SetUp();
        RebuildLayout();
        if (!isFirstVisit)
            return;
        isFirstVisit = false;
        ShowParcels();   // the player has seen the lesson about today's offers, so the page can scroll to the parcels
    }

    public void RefreshPurchases()
    {
        if (Entity.ActiveInHierarchy)
            Refresh();
    }

    /// <summary>Leads from the banner for the first purchase to something to buy. Called by the layout.</summary>
    public void OpenGemPacks() => this.GetUIManager().FindPopup<UIPopupCashIAP>()?.Open();

    /// <summary>Places the sections now instead of at the end of the frame.</summary>
    public void RebuildLayout() => rtContents.Rebuild();

    // The banner for the first purchase disappears after it. Then the banner for passes takes the whole width.
    private void ShowBanners()
    {
        bannerFirstIAP.SetUp();
        bannerVip.SetUp();
        var row = bannerVip.Entity.Parent!.Get<Element>()!;
        var width = bannerFirstIAP.Entity.ActiveSelf ? vipWidth : row.Width;
        bannerVip.Entity.Get<Element>()!.Place(new Rect(row.Width - width, 0, width, row.Height));
    }

    /// <summary>Scrolls to the parcels if the player has any, because he has most likely come to open them. Returns the button that opens one.</summary>
    public UIObject? ShowParcels()
    {
        if (!UIRedDot.HasParcels())
            return null;
        rtContents.Entity.GetInParents<ScrollView>()?.Show(uiSummonEquip.Entity.Get<Element>()!);
        return uiSummonEquip.FindFull();
    }
}
