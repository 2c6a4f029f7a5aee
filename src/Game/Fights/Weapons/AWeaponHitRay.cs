using System.Numerics;
using Game.Fights.Weapons.Damage;

namespace Game.Fights.Weapons;

/// <summary>A gun whose shots hit at once, without any flight.</summary>
public class AWeaponHitRay : AWeapon
{
    public override void Shoot(Vector3 firePoint, Vector3 aim) => this.Take<AHitRay>(GetDamagePath())?.LaunchTo(this, firePoint, aim);
}

public sealed class AMachineGun : AWeaponHitRay;

public sealed class APistol : AWeaponHitRay;

public sealed class ARiffle : AWeaponHitRay;

public sealed class ASniper : AWeaponHitRay;
