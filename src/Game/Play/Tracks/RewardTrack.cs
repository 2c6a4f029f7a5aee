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

    public bool HasClaimableReward() => Steps.Any(step => IsReached(step) && IsOpen(step) && GetTaken(step.Pid) < step.Step);

    /// <summary>Gives the reward of a step, and those of all earlier steps of the same product that were not claimed yet. Returns these steps.</summary>
    public List<IRewardStep> Claim(LobbyMode lobby, IRewardStep last)
    {
        var taken = GetTaken(last.Pid);
        var due = Steps.Where(step => step.Pid == last.Pid && step.IsFree == last.IsFree && step.Step > taken && step.Step <= last.Step).ToList();
        SetTaken(last.Pid, last.Step);
        foreach (var step in due)
            Give(lobby, step);
        return due;
    }

    /// <summary>Gives the reward of a step a second time, after an advertisement.</summary>
    public void ClaimForAd(LobbyMode lobby, IRewardStep step)
    {
        UseAd(step.Id);
        Give(lobby, step);
    }

    private void Give(LobbyMode lobby, IRewardStep step)
    {
        var reward = GetReward(step);
        lobby.Give(reward.Id, reward.Amount, Source);
    }
}
