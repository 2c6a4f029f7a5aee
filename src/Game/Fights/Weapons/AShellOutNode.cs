using Game.Fights.Effects;

namespace Game.Fights.Weapons;

/// <summary>Where a weapon throws out its empty shells.</summary>
public sealed class AShellOutNode : SceneObject
{
    public string shellPath = "";
    public required Entity target;   // they land near it

    public void EjectShell() => this.Take<AShell>(shellPath)?.Eject(Transform.Position, target.Transform.Position);
}
