using Engine.UI;
using Game.Play;
using Game.UI.Store.Money;

namespace Game.UI.Store.Tracks;

/// <summary>The rewards of one product on a track, the button that sells it, or both.</summary>
public abstract class UITrackLayer : UIObject
{
    public string pid = "";
    public UIIAPButton? iapButton;

    private readonly List<UITrackReward> cells = [];

    /// <summary>Something was taken.</summary>
    public event Action? Claimed;

    /// <summary>Set by the popup.</summary>
    public RewardTrack Track { get; set; } = null!;

    protected abstract UITrackReward? Prefab { get; }

    protected abstract bool IsFree { get; }

    private IEnumerable<IRewardStep> Steps => Track.Steps.Where(step => step.Pid == pid && step.IsFree == IsFree);

    protected override void Init()
    {
        base.Init();
        Prefab?.Close();
    }

    public void SetUp()
    {
        if (Prefab != null)
            ShowSteps(Prefab);
        iapButton?.SetUp(pid);
        iapButton?.Entity.SetActive(Track.IsForSale(pid));
    }

    public bool HasAdClaim() => cells.Any(cell => cell.IsAd);

    public bool HasVisibleAdClaim() => cells.Any(cell => cell.HasVisibleAdClaim());

    public UITrackReward? GetFirstUnreached() => cells.Find(cell => !cell.IsReached);

    private void ShowSteps(UITrackReward prefab)
    {
        var count = 0;
        foreach (var step in Steps)
        {
            if (count == cells.Count)
            {
                var cell = prefab.Entity.Copy().Get<UITrackReward>()!;
                cell.OnRewarded += ClaimTo;
                cell.OnRewardedAds += ClaimAd;
                cells.Add(cell);
                cell.Open();
            }
            cells[count++].SetUp(Track, step);
        }
        prefab.Entity.Parent?.Get<LayoutGroup>()?.Rebuild();   // the popup scrolls to one of them right away
    }

    /// <summary>Gives this step and all before it that were not taken.</summary>
    private void ClaimTo(int last)
    {
        if (this.GetMode<LobbyMode>() is not { } lobby)
            return;
        var taken = Track.GetTaken(pid);
        foreach (var step in Steps.Where(step => step.Step > taken && step.Step <= last).ToList())
        {
            Track.SetTaken(pid, step.Step);
            Give(lobby, step);
        }
        ShowClaims();
    }

    private void ClaimAd(int id) => this.GetAdService()?.ShowRewarded(Track.Placement, isWatched =>
    {
        if (!isWatched || !Track.HasAd(id) || this.GetMode<LobbyMode>() is not { } lobby)
            return;
        Track.UseAd(id);
        Give(lobby, Steps.First(step => step.Id == id));
        ShowClaims();
    });

    private void Give(LobbyMode lobby, IRewardStep step)
    {
        var reward = Track.GetReward(step);
        lobby.Give(reward.Id, reward.Amount, Track.Source);
        cells.Find(cell => cell.Id == step.Id)?.PlayAcquire();
    }

    private void ShowClaims()
    {
        SetUp();
        DataBase.Current.SaveProgress();
        Claimed?.Invoke();
    }
}
