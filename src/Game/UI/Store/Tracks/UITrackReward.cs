using Engine.UI;
using Game.Play.Tracks;
using Game.UI.Items;

namespace Game.UI.Store.Tracks;

/// <summary>One reward of a track. Once taken, it can be had again for an advertisement.</summary>
public abstract class UITrackReward : UIObject
{
    public required UIItem uiItem;
    public required Button button;
    public required Entity bg;
    public required Entity goLock;
    public required Entity rewarded;
    public required Entity active;
    public required Entity redDot;
    public required Entity iconAds;

    private RewardTrack track = null!;   // both come with SetUp, before it is shown
    private IRewardStep row = null!;
    private Drop reward;

    /// <summary>Told the step that is taken.</summary>
    public event Action<int>? OnRewarded;

    /// <summary>Told the row that is taken for an advertisement.</summary>
    public event Action<int>? OnRewardedAds;

    public int Step => row.Step;

    public int Id => row.Id;

    /// <summary>What is offered now costs an advertisement.</summary>
    public bool IsAd { get; private set; }

    public bool IsReached => track.IsReached(row);

    protected abstract UITrackStep? Label { get; }

    protected override void Init() => button.Clicked += OnClickClaim;

    public void SetUp(RewardTrack shownTrack, IRewardStep step)
    {
        (track, row, reward) = (shownTrack, step, shownTrack.GetReward(step));
        var (isReached, isOpen) = (IsReached, track.IsOpen(row));
        var canHave = isReached && isOpen;
        var isTaken = canHave && track.GetTaken(row.Pid) >= row.Step;
        IsAd = isTaken && track.HasAd(row.Id);
        uiItem.SetUp(reward.Id, 0, reward.Amount, able: isReached);
        bg.SetActive(isReached);
        goLock.SetActive(!isOpen);
        active.SetActive(canHave && (!isTaken || IsAd));
        rewarded.SetActive(isTaken && !IsAd);
        iconAds.SetActive(IsAd);
        redDot.SetActive(!IsAd || this.GetAdService()?.IsAdFree() == true);
        Label?.SetUp(track, row);
    }

    public bool HasVisibleAdClaim() => iconAds.ActiveInHierarchy && !goLock.ActiveSelf;

    /// <summary>Throws the reward into the bag.</summary>
    public void PlayAcquire() => this.GetUIManager().FindObject<UIAcquireItem>()?.Play(uiItem.Transform.Position, reward.Id, reward.RewardSplit);

    // What cannot be had now tells about itself.
    private void OnClickClaim()
    {
        var canHave = IsReached && track.IsOpen(row);
        if (canHave && IsAd)
            OnRewardedAds?.Invoke(Id);
        else if (canHave && track.GetTaken(row.Pid) < Step)
            OnRewarded?.Invoke(Step);
        else
            uiItem.OnClick();
    }
}
