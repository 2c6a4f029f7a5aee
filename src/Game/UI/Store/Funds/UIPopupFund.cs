using System.Numerics;
using Engine.UI;
using Game.Play.Purchases;
using Game.Services.Ads;
using Game.UI.Lobby.Side;

namespace Game.UI.Store.Funds;

/// <summary>
/// Pays for progress that the player makes anyway: a free reward at each step, and a better one for who has bought the golden
/// layer. It is filled when there is something new, and else stays as it was left.
/// </summary>
public abstract class UIPopupFund : UIPopup, IFundPopup, IShowsPurchases
{
    public required Entity contents;
    public required ScrollView scrollRect;
    public required UIBannerNoAd bannerNoAd;
    public required UISideMenuFirstIAP sideMenuFirstIAP;

    private UIFundLayer[] layers = [];
    private bool isSetUp;

    public abstract FundCategory Category { get; }

    protected override void Init()
    {
        base.Init();
        layers = [.. Entity.GetAllInChildren<UIFundLayer>(includeInactive: false)];
        foreach (var layer in layers)
            layer.Owner = this;
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        sideMenuFirstIAP.SetUp();
        if (isSetUp)
            return;
        SetUp();
        LogAdExposure();
        isSetUp = true;
    }

    protected override void OnClose()
    {
        base.OnClose();
        foreach (var button in this.GetUIManager()?.FindViews<IHasFund>() ?? [])
            button.RefreshFund();
    }

    public void SetUp()
    {
        sideMenuFirstIAP.SetUp();
        foreach (var layer in layers)
            layer.SetUp();
        if (layers.Select(layer => layer.GetFirstUnreached()).FirstOrDefault(cell => cell != null) is { } next)
            ScrollTo(next);
        RefreshNoAdBanner();
    }

    /// <summary>The next opening shows it anew.</summary>
    public void ResetSetUp() => isSetUp = false;

    public void RefreshPurchases()
    {
        if (IsOpen())
            SetUp();
        else
            ResetSetUp();
    }

    public void RefreshNoAdBanner() =>
        bannerNoAd.Entity.SetActive(!DataBase.Current.GetStore().GetStoreVIP().IsAdFree() && layers.Any(layer => layer.HasAdClaim()));

    private void LogAdExposure()
    {
        if (layers.Any(layer => layer.HasVisibleAdClaim()))
            ATavrin.LogRewardedAd(this, FundHelper.Fund(Category));
    }

    private void ScrollTo(UIFund cell)
    {
        var (middle, window) = (cell.Transform.Position, scrollRect.Viewport);
        if (window.TryToLocal(new Vector2(middle.X, middle.Y), out var place))
            scrollRect.Offset += window.Local.Center.Y - place.Y;
    }
}
