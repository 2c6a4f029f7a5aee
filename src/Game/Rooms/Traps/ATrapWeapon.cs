using System.Numerics;
using Game.Fights.Characters;
using Game.Fights.Weapons;
using Game.Fights.Weapons.Damage;

namespace Game.Rooms.Traps;

/// <summary>What a trap shoots with. The map says what, how often and how hard.</summary>
public sealed class ATrapWeapon : AWeapon
{
    private string projectilePath = "";
    private bool isDirection;

    public void SetUpTrap(ACharacter trap, string damagePath, int damage, int rpm, string guidePath, bool direct)
    {
        (projectilePath, isDirection) = (damagePath, direct);
        Arm(trap, new StatsWeapon
        {
            Damage = damage,
            RPM = rpm,
            Accuracy = 1,
            ReloadAmmo = 1,
            Category = WeaponCategory.Monster,
            DamagePath = "",
        });
        TakeAim(guidePath);
    }

    public override void Shoot(Vector3 firePoint, Vector3 aim)
    {
        var projectile = this.Take<ADamage>(projectilePath);
        var way = (aim - firePoint).ToUnit();
        if (isDirection)
            projectile?.Launch(this, FindWayOut(firePoint, way), way);
        else
            projectile?.LaunchTo(this, firePoint, aim);
    }

    // A trap in a wall, or as solid as one, would only hit itself.
    private static Vector3 FindWayOut(Vector3 muzzle, Vector3 way)
    {
        const float Step = 0.1f;
        const float Thickest = 3;
        const float Room = 0.2f;   // for what it shoots
        var physics = Runtime.Current.Physics;
        if (physics.OverlapPoint(muzzle.Flat(), CollisionLayers.WallMask) == null)
            return muzzle;
        for (var ahead = Step; ahead < Thickest; ahead += Step)
        {
            var place = muzzle + (way * ahead);
            if (physics.OverlapCircle(place.Flat(), Room, CollisionLayers.WallMask) == null)
                return place;
        }
        return muzzle;
    }

    protected override Task OnWarmUp() => WarmUpDamage(projectilePath);
}
