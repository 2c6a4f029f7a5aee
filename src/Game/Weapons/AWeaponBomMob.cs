using System.Numerics;
using Game.Weapons.Damage;

namespace Game.Weapons;

/// <summary>Turns its owner into a bomb.</summary>
public sealed class AWeaponBomMob : AWeapon
{
    public override void Shoot(Vector3 firePoint, Vector3 aim)
    {
        this.Take<ADamage>(GetDamagePath())?.LaunchTo(this, firePoint, aim);
        GetOwner().Restore();
    }
}
