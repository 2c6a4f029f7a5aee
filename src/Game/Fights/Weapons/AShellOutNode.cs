using Game.Fights.Effects;

namespace Game.Fights.Weapons;

/// <summary>The point of a weapon from which it throws out empty shells.</summary>
public sealed class AShellOutNode : SceneObject
{
    public string shellPath = "";
    public required Entity target;   // the point near which the shells land

    public void EjectShell() => this.Take<AShell>(shellPath)?.Eject(Transform.Position, target.Transform.Position);
}
