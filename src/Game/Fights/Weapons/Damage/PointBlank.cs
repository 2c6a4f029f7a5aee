using System.Numerics;
using Engine.Physics;
using Game.Fights.Characters;

namespace Game.Fights.Weapons.Damage;

/// <summary>Finds a target that stands nearer than the muzzle: a shot that begins at the muzzle would miss it.</summary>
internal static class PointBlank
{
    public static ITargetable? FindTarget(AWeapon weapon, ACharacter owner)
    {
        if (owner.GetTarget() is not { } target)
            return null;
        var center = owner.GetCenterPosition();
        return Vector3.DistanceSquared(center, weapon.GetFirePointPosition(0)) > Vector3.DistanceSquared(center, target.GetAimPoint())
            ? target
            : null;
    }

    public static void Forget(ITargetable target, List<RayHit> hits)
    {
        for (var i = hits.Count - 1; i >= 0; i--)
        {
            if (hits[i].Collider.Entity.Get<ITargetable>() == target)
                hits.RemoveAt(i);
        }
    }
}
