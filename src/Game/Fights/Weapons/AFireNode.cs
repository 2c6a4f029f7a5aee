using System.Numerics;
using Game.Fights.Effects;

namespace Game.Fights.Weapons;

/// <summary>Where a weapon's shots come out.</summary>
public sealed class AFireNode : SceneObject
{
    public string muzzlePath = "";   // template key of the flash

    /// <summary>The direction leads from the target to here.</summary>
    public void ShowMuzzle(Vector3 direction) =>
        AEffect.Show(this, muzzlePath, Transform.Position, MathF.Atan2(-direction.Y, -direction.X) * (180 / MathF.PI));
}
