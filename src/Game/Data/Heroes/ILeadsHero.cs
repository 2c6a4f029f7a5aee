namespace Game.Data.Heroes;

/// <summary>
/// A mode in which the player leads a hero. The save stores the hero's strength when a run begins. The code of the save cannot work that out itself, so it
/// asks the mode through this interface.
/// </summary>
public interface ILeadsHero
{
    /// <summary>The hero's values at the start of a run; null while there is no hero.</summary>
    RunKit? PackForRun();
}

/// <summary>What a hero starts a run with. The gold and the shield come from relics.</summary>
public readonly record struct RunKit(float Health, float Shield, int Gold);
