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
        var mask = weapon.GetOwnerSide() == 1 ? CollisionLayers.MonsterMask : CollisionLayers.PlayerMask;
        var goals = aside > 0
            ? Enumerable.Range(0, splitCount).Select(i => start + (GetDirection().Turned(i % 2 == 0 ? 90 : -90) * aside))
            : FindNear(start, mask).Select(near => near.Entity.Get<ACharacter>()).OfType<ACharacter>().Take(splitCount).Select(near => near.GetCenterPosition());
        foreach (var goal in goals)
            this.Take<ADamage>(splitDamagePath)?.LaunchTo(weapon, start, goal);
    }
}
