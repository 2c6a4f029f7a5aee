using Engine.UI;
using Game.Play.Tracks;
using Game.UI.Items;

namespace Game.UI.Store.Tracks;

/// <summary>A reward on a track. Once taken, it can be taken again for an advertisement.</summary>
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

    private RewardTrack track = null!;   // track and row are set by SetUp, before the reward is shown
    private IRewardStep row = null!;
    private Drop reward;

    /// <summary>Raised with the step whose reward the player takes.</summary>
    public event Action<int>? OnRewarded;

    /// <summary>Raised with the step whose reward the player takes again for an advertisement.</summary>
    public event Action<int>? OnRewardedAds;

    public int Step => row.Step;

    public int Id => row.Id;

    /// <summary>Whether taking the reward costs an advertisement now.</summary>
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
        redDot.SetActive(!IsAd);
        Label?.SetUp(track, row);
    }

    public bool HasVisibleAdClaim() => iconAds.ActiveInHierarchy && !goLock.ActiveSelf;

    /// <summary>Lets the reward fly into the bag.</summary>
    public void PlayAcquire() => this.GetUIManager().FindObject<UIAcquireItem>()?.Play(uiItem.Transform.Position, reward.Id, reward.RewardSplit);

    // Takes the reward or, if that is not possible now, shows its details.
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
