using Engine.UI;
using Game.Play;
using Game.Play.Tracks;
using Game.UI.Store.Money;
using Game.UI.Widgets;

namespace Game.UI.Store.Tracks;

/// <summary>The part of a track that belongs to one product: its row of rewards, the button that sells the product, or both.</summary>
public abstract class UITrackLayer : UIObject
{
    public string pid = "";
    public UIIAPButton? iapButton;

    public event Action? Claimed;

    /// <summary>The track that is shown. Set by the popup.</summary>
    public RewardTrack Track { get; set; } = null!;

    protected abstract UITrackReward? Prefab { get; }

    protected abstract bool IsFree { get; }

    private Cells<UITrackReward> Cells => field ??= new(Prefab!, cell =>
    {
        cell.OnRewarded += ClaimTo;
        cell.OnRewardedAds += ClaimAd;
    });

    private IEnumerable<IRewardStep> Steps => Track.Steps.Where(step => step.Pid == pid && step.IsFree == IsFree);

    protected override void Init() => Prefab?.Close();

    public void SetUp()
    {
        Entity.SetActive(IsFree || this.HasStore() || Track.IsBought(pid));
        if (Prefab != null)
            ShowSteps(Prefab);
        iapButton?.SetUp(pid);
        iapButton?.Entity.SetActive(Track.IsForSale(pid));
    }

    public bool HasAdClaim() => Cells.Any(cell => cell.IsAd);

    public bool HasVisibleAdClaim() => Cells.Any(cell => cell.HasVisibleAdClaim());

    public UITrackReward? GetFirstUnreached() => Cells.FirstOrDefault(cell => !cell.IsReached);

    private void ShowSteps(UITrackReward prefab)
    {
        foreach (var (i, step) in Steps.Index())
            (i < Cells.Count ? Cells[i] : Cells.Add()).SetUp(Track, step);
        prefab.Entity.Parent?.Get<LayoutGroup>()?.Rebuild();   // places the cards now, because the popup scrolls to one of them in the same frame
    }

    private void ClaimTo(int last)
    {
        if (this.GetMode<LobbyMode>() is { } lobby)
            ShowClaims(Track.Claim(lobby, Steps.First(step => step.Step == last)));
    }

    private void ClaimAd(int id) => this.GetAdService()?.ShowRewarded(Track.Placement, isWatched =>
    {
        if (!isWatched || !Track.HasAd(id) || this.GetMode<LobbyMode>() is not { } lobby)
            return;
        var step = Steps.First(step => step.Id == id);
        Track.ClaimForAd(lobby, step);
        ShowClaims([step]);
    });

    private void ShowClaims(List<IRewardStep> claimed)
    {
        foreach (var step in claimed)
            Cells.FirstOrDefault(cell => cell.Id == step.Id)?.PlayAcquire();
        SetUp();
        Claimed?.Invoke();
    }
}
