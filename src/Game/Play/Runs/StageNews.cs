namespace Game.Play.Runs;

/// <summary>What happens in a stage, told to whoever shows it. Each entry has its own, which ends with all those who listen.</summary>
public sealed class StageNews
{
    /// <summary>The scenes of the run are there, and the hero is about to come.</summary>
    public Action? Prepared { get; set; }

    /// <summary>The monsters of a room are let loose.</summary>
    public Action? FightBegan { get; set; }

    /// <summary>The hero's weapon in that slot is about to be taken from him.</summary>
    public Action<int>? WeaponLeaving { get; set; }

    /// <summary>He has a new one in that slot.</summary>
    public Action<int>? WeaponTaken { get; set; }

    public Action? QuestBegan { get; set; }

    /// <summary>The timed quest ends with its room or stage, in time or not. It is told before the reward is booked; the stage goes on when it has been seen.</summary>
    public Func<bool, Task>? QuestEnded { get; set; }

    /// <summary>An item and its amount, for whoever took the hard way. The stage goes on when they have been seen.</summary>
    public Func<int, int, Task>? PrizeWon { get; set; }
}
