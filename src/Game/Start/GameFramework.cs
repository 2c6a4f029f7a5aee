using Game.Play.Stats;
using Game.Sound;

namespace Game.Start;

/// <summary>The root of this game: the framework with what outlives every mode and scene.</summary>
public class GameFramework : Framework
{
    public ASoundManager? sounds;   // set by the scene

    public CombatRate CombatRate { get; } = new();

    protected override void OnStart() { }
}
