using System.Numerics;
using Game.Fights.Characters;
using Game.Fights.Weapons.Damage;

namespace Game.Fights.Weapons;

public sealed class AWeaponLaser : AWeapon
{
    private AWeaponLaserDamage? laserDamage;

    public override void SetUp(ACharacter newOwner, int weaponId, int level, int enforce, bool lobbyWeapon)
    {
        base.SetUp(newOwner, weaponId, level, enforce, lobbyWeapon: false);
        laserDamage ??= this.Take<AWeaponLaserDamage>(GetDamagePath());
        laserDamage?.Entity.SetActive(false);
    }

    public override void OnRestore()
    {
        laserDamage.Restore();
        laserDamage = null;
        base.OnRestore();
    }

    public override void Unequip()
    {
        base.Unequip();
        laserDamage?.Entity.SetActive(false);
    }

    public override void Shoot(Vector3 firePoint, Vector3 aim)
    {
        if (laserDamage == null || GetOwner() is not { } owner)
            return;
        laserDamage.Entity.SetActive(true);
        laserDamage.Transform.Position = firePoint;
        var center = owner.GetCenterPosition();
        // If the aim is closer to the holder than the muzzle is, the beam would run back to the holder.
        var isTooNear = Vector3.Distance(firePoint, center) > Vector3.Distance(aim, center);
        var way = isTooNear ? firePoint - center : aim - firePoint;
        laserDamage.Launch(this, firePoint, way.OnFloor().ToUnit());
        laserDamage.showUntil = Now + (2 * GetFireInterval());
    }
}
