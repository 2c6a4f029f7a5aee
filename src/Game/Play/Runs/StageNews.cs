namespace Game.Play.Runs;

/// <summary>What happens in a stage, told to whoever shows it. Each entry has its own, which ends with all those who listen.</summary>
public sealed class StageNews
{
    /// <summary>The scenes of the run are there, and the hero is about to come.</summary>
    public event Action? Prepared;

    /// <summary>The monsters of a room are let loose.</summary>
    public event Action? FightBegan;

    /// <summary>The hero's weapon in that slot is about to be taken from him.</summary>
    public event Action<int>? WeaponLeaving;

    /// <summary>He has a new one in that slot.</summary>
    public event Action<int>? WeaponTaken;

    public event Action? QuestBegan;

    /// <summary>The timed quest ends with its room or stage, in time or not. It is told before the reward is booked; the stage goes on when it has been seen.</summary>
    public event Func<bool, Task>? QuestEnded;

    /// <summary>An item and its amount, for whoever took the hard way. The stage goes on when they have been seen.</summary>
    public event Func<int, int, Task>? PrizeWon;

    /// <summary>The run is left, and nothing on the screen matters any more.</summary>
    public event Action? Leaving;

    internal void ReportPrepared() => Prepared?.Invoke();

    internal void ReportFight() => FightBegan?.Invoke();

    internal void ReportWeaponLeaving(int slot) => WeaponLeaving?.Invoke(slot);

    internal void ReportWeapon(int slot) => WeaponTaken?.Invoke(slot);

    internal void ReportQuest() => QuestBegan?.Invoke();

    internal Task ReportQuestEnd(bool isInTime) => QuestEnded?.Invoke(isInTime) ?? Task.CompletedTask;

    internal void ReportLeaving() => Leaving?.Invoke();

    internal Task ReportPrize(int itemId, int amount) => PrizeWon?.Invoke(itemId, amount) ?? Task.CompletedTask;
}
