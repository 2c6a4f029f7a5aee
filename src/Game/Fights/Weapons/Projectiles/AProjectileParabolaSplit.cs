using System.Numerics;
using Game.Fights.Characters;
using Game.Fights.Weapons.Damage;

namespace Game.Fights.Weapons.Projectiles;

/// <summary>A projectile that splits where it lands into smaller ones, which fly at targets nearby, or to both sides.</summary>
public sealed class AProjectileParabolaSplit : AProjectileParabola
{
    public string splitDamagePath = "";
    public int splitCount = 2;
    public float aside;   // how far the pieces fly to both sides; 0 for those that look for targets

    public override void OnRestore()
    {
        var (weapon, place) = (IsLaunched && !IsOrphan ? GetWeapon() : null, Transform.Position);
        base.OnRestore();
        if (weapon != null)
            Split(weapon, place);
    }

    private void Split(AWeapon weapon, Vector3 start)
    {
        for (var i = 0; i < splitCount && aside > 0; i++)
            this.Take<ADamage>(splitDamagePath)?.LaunchTo(weapon, start, start + (GetDirection().Turned(i % 2 == 0 ? 90 : -90) * aside));
        var left = aside > 0 ? 0 : splitCount;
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
