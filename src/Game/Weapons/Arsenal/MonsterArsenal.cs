using Game.Weapons.Projectiles;

namespace Game.Weapons.Arsenal;

/// <summary>What monsters fight with.</summary>
public static class MonsterArsenal
{
    /// <param name="name">the part of the key after "MonsterWeapon/": the way to fight, and who does</param>
    public static Entity? BuildWeapon(string name) =>
        WeaponKit.Build("MonsterWeapon/" + name, null, new AWeaponProjectileDirection(), WeaponClips.Gun);

    /// <param name="name">the part of the key after "MonsterDamage/"</param>
    public static Entity? BuildShot(string name) => ShotKit.Ball(
        "MonsterDamage/" + name, "fx/bullet-enemy", radius: 0.1f, new AProjectile { speed = 3, lifeTime = 4, hitNoDamageSec = 0.3f });
}
