using System.Numerics;
using Game.Fights.Effects;

namespace Game.Fights.Weapons;

/// <summary>The point of a weapon from which its shots come.</summary>
public sealed class AFireNode : SceneObject
{
    public string muzzlePath = "";   // the template of the muzzle flash

    /// <summary>Shows the muzzle flash. The direction leads from the target to the muzzle.</summary>
    public void ShowMuzzle(Vector3 direction) =>
        AEffect.Show(this, muzzlePath, Transform.Position, MathF.Atan2(-direction.Y, -direction.X) * (180 / MathF.PI));
}
