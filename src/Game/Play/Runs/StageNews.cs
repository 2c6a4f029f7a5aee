namespace Game.Play.Runs;

/// <summary>
/// The events of a stage, for the views that show them. A new object is made each time the dungeon mode begins, so listeners need not unsubscribe.
/// </summary>
public sealed class StageNews
{
    /// <summary>The scenes of the run have been loaded, and the hero is about to come.</summary>
    public event Action? Prepared;

    public event Action? FightBegan;

    /// <summary>The hero's weapon in a slot is about to be replaced.</summary>
    public event Action<int>? WeaponLeaving;

    /// <summary>The hero has a new weapon in a slot.</summary>
    public event Action<int>? WeaponTaken;

    public event Action? QuestBegan;

    /// <summary>
    /// A timed quest has ended with its room or stage; the value tells whether it was completed. Raised before the reward is booked. The stage waits for the
    /// listeners.
    /// </summary>
    public event Func<bool, Task>? QuestEnded;

    /// <summary>The player gets the prize of a hard stage: an item and its amount. The stage waits for the listeners.</summary>
    public event Func<int, int, Task>? PrizeWon;

    /// <summary>The player leaves the run, so views can stop what they are showing.</summary>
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
