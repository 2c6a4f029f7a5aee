using System.Numerics;
using Game.Fights.Characters;
using Game.Fights.Weapons;
using Game.Fights.Weapons.Damage;

namespace Game.Rooms.Traps;

/// <summary>The weapon of a trap. The map sets its shot, rate and damage.</summary>
public sealed class ATrapWeapon : AWeapon
{
    private const float ThickestWall = 3;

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
            // Fired from outside of the wall in which the trap stands, since the shot would otherwise hit that wall.
            projectile?.Launch(this, FindWayOut(firePoint, way, ThickestWall), way);
        else
            projectile?.LaunchTo(this, firePoint, aim);
    }

    protected override Task OnWarmUp() => WarmUpDamage(projectilePath);
}
