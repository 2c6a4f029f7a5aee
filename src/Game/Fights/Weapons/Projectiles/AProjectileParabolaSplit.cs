using System.Numerics;
using Game.Fights.Characters;
using Game.Fights.Weapons.Damage;

namespace Game.Fights.Weapons.Projectiles;

/// <summary>A projectile that splits where it lands into smaller ones, which fly at targets nearby.</summary>
public sealed class AProjectileParabolaSplit : AProjectileParabola
{
    public string splitDamagePath = "";
    public int splitCount = 2;

    public override void OnRestore()
    {
        if (IsLaunched && GetWeapon() is { } weapon)
            Split(weapon, Transform.Position);
        base.OnRestore();
    }

    private void Split(AWeapon weapon, Vector3 start)
    {
        var left = splitCount;
        foreach (var collider in FindNear(start, weapon.GetOwnerSide() == 1 ? CollisionLayers.MonsterMask : CollisionLayers.PlayerMask))
        {
            if (left > 0 && collider.Entity.Get<ACharacter>() is { } character)
            {
                this.Take<ADamage>(splitDamagePath)?.LaunchTo(weapon, start, character.GetCenterPosition());
                left--;
            }
        }
    }
}
