namespace Game.Play.Tracks;

/// <summary>A series of rewards, with the player's progress and the rewards that he has bought and taken.</summary>
public abstract class RewardTrack
{
    public abstract IEnumerable<IRewardStep> Steps { get; }

    /// <summary>The id of the advertisement for which the player gets a reward a second time.</summary>
    public abstract int Placement { get; }

    /// <summary>The name under which the rewards appear in reports.</summary>
    public abstract string Source { get; }

    protected static DataBase Data => DataBase.Current;

    protected static StoreDataWrapper Store => Data.GetStore();

    protected abstract int Progress { get; }

    /// <summary>The progress that a step requires.</summary>
    public abstract int GetMark(IRewardStep step);

    public abstract bool IsBought(string pid);

    public virtual bool IsForSale(string pid) => !IsBought(pid);

    /// <summary>The last step of a product whose reward the player has claimed.</summary>
    public abstract int GetTaken(string pid);

    public abstract void SetTaken(string pid, int step);

    public abstract bool HasAd(int id);

    public abstract void UseAd(int id);

    public virtual Drop GetReward(IRewardStep step) => new(step.ItemId, step.Amount, step.RewardSplit, isNew: false);

    public bool IsReached(IRewardStep step) => Progress >= GetMark(step);

    public bool IsPassed(IRewardStep step) => Progress > GetMark(step);

    public bool IsOpen(IRewardStep step) => step.IsFree || IsBought(step.Pid);

    /// <summary>Whether something waits that costs no advertisement.</summary>
    public bool HasClaimableReward() =>
        Steps.Any(step => IsReached(step) && IsOpen(step) && (GetTaken(step.Pid) < step.Step || (Store.GetStoreVIP().IsAdFree() && HasAd(step.Id))));

    /// <summary>Gives the reward of a step, and those of all earlier steps of the same product that were not claimed yet. Returns these steps.</summary>
    public List<IRewardStep> Claim(LobbyMode lobby, IRewardStep last)
    {
        var taken = GetTaken(last.Pid);
        var due = UpTo(last).Where(step => step.Step > taken).ToList();
        SetTaken(last.Pid, last.Step);
        foreach (var step in due)
            Give(lobby, step);
        return due;
    }

    /// <summary>
    /// Gives the reward of a step a second time, after an advertisement. A player who sees none gets those of all earlier steps with it. Returns these steps.
    /// </summary>
    public List<IRewardStep> ClaimForAd(LobbyMode lobby, IRewardStep last)
    {
        var due = Store.GetStoreVIP().IsAdFree() ? UpTo(last).Where(step => HasAd(step.Id)).ToList() : [last];
        foreach (var step in due)
        {
            UseAd(step.Id);
            Give(lobby, step);
        }
        return due;
    }

    private IEnumerable<IRewardStep> UpTo(IRewardStep last) => Steps.Where(step => step.Pid == last.Pid && step.IsFree == last.IsFree && step.Step <= last.Step);

    private void Give(LobbyMode lobby, IRewardStep step)
    {
        var reward = GetReward(step);
        lobby.Give(reward.Id, reward.Amount, Source);
    }
}
