namespace Game.Data.Heroes;

/// <summary>
/// A mode in which the player leads a hero. How strong he is follows from the save but is worked out above it, so the save asks
/// for what it has to write down.
/// </summary>
public interface ILeadsHero
{
    /// <summary>With what he goes into a run; null while there is no hero.</summary>
    RunKit? PackForRun();
}

/// <summary>The gold and the shield come from relics.</summary>
public readonly record struct RunKit(float Health, float Shield, int Gold);
