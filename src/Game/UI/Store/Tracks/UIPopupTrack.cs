using System.Numerics;
using Engine.UI;
using Game.Play.Purchases;
using Game.Play.Tracks;
using Game.UI.Store.Money;
using Game.UI.Widgets;

namespace Game.UI.Store.Tracks;

/// <summary>
/// A popup with a track of rewards: each step has a free one, and a better one for players who have bought the paid track.
/// </summary>
public abstract class UIPopupTrack : UIPopup, IShowsPurchases
{
    public required Element panel;
    public required Entity goldenSide;
    public required Entity contents;
    public required ScrollView scrollRect;
    public required UIBannerNoAd bannerNoAd;
    public required UISideMenuFirstIAP sideMenuFirstIAP;

    private UITrackLayer[] layers = [];
    private float fullWidth;
    private RunningTime timeLeft;

    protected abstract RewardTrack Track { get; }

    /// <summary>The width of the part that belongs to the paid track. Without that part the window is narrower by this much.</summary>
    protected virtual float GoldenSideWidth => 320;

    protected override void Init()
    {
        base.Init();
        fullWidth = panel.Size.X;
        layers = [.. Entity.GetAllInChildren<UITrackLayer>(includeInactive: false)];
        foreach (var layer in layers)
        {
            layer.Track = Track;
            layer.Claimed += RefreshNoAdBanner;
        }
    }

    public virtual void SetUp()
    {
        sideMenuFirstIAP.SetUp();
        foreach (var layer in layers)
            layer.SetUp();
        var hasGoldenSide = layers.All(layer => layer.Entity.ActiveSelf);
        goldenSide.SetActive(hasGoldenSide);
        panel.Size = panel.Size with { X = fullWidth - (hasGoldenSide ? 0 : GoldenSideWidth) };
        if (layers.Select(layer => layer.GetFirstUnreached()).FirstOrDefault(cell => cell != null) is { } next)
            ScrollTo(next);
        RefreshNoAdBanner();
    }

    public virtual void RefreshPurchases()
    {
        if (IsOpen())
            SetUp();
    }

    public void RefreshNoAdBanner() => bannerNoAd.SetUp(layers.Any(layer => layer.HasAdClaim()));

    /// <summary>
    /// Shows how long a season goes on. When it is over, the next one begins here too, or the player would see rewards that he no longer gets for his money.
    /// </summary>
    protected void FollowSeason(ScheduleInfoDataWrapper end, Text remainTime)
    {
        if (end.IsPassed() && this.GetUIManager().GetTopPopup() == this && this.GetAdService()?.IsShowing != true)
        {
            DataBase.Current.GetStore().BeginSeasons();
            SetUp();
            return;
        }
        var seconds = end.GetRemainSeconds();
        remainTime.Entity.SetActive(seconds >= 1);
        timeLeft.Show(remainTime, seconds);
    }

    protected void LogAdExposure()
    {
        if (layers.Any(layer => layer.HasVisibleAdClaim()))
            ATavrin.LogRewardedAd(Track.Placement);
    }

    private void ScrollTo(UITrackReward cell)
    {
        var (middle, window) = (cell.Transform.Position, scrollRect.Viewport);
        if (window.TryToLocal(new Vector2(middle.X, middle.Y), out var place))
            scrollRect.Offset += window.Local.Center.Y - place.Y;
    }
}
