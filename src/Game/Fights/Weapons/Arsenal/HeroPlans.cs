using Game.Fights.Weapons.Projectiles;

namespace Game.Fights.Weapons.Arsenal;

/// <summary>The kinds of weapons from which <see cref="HeroArsenal"/> chooses.</summary>
internal static class HeroPlans
{
    private const float PartShare = 0.25f;   // the damage of each piece into which a shot splits, as a part of the weapon's damage
    private const float BallSpeed = 9;

    /// <summary>A shot that hits at once and goes through several targets in a line.</summary>
    public static WeaponPlan Ray(int count, float width = 0.06f, float kick = 0.05f, string color = "#fff3a8", string pool = "") =>
        Ray(count, new RayLook(width, Color.Parse(color)), kick, pool);

    public static WeaponPlan Ray(int count, RayLook look, float kick = 0.05f, string pool = "", Blast? blast = null) =>
        Gun(() => KindOf(kick), key => ShotKit.Ray(key, count, look, pool: pool, blast: blast)) with
        {
            Muzzle = kick < 0.04f ? "Effect/Muzzle_Small" : kick < 0.1f ? "Effect/Muzzle" : "Effect/Muzzle_Long",   // the stronger the recoil, the larger the flash
        };

    /// <summary>A shot that jumps from one target to the next.</summary>
    public static WeaponPlan Chain(int count) => Gun(
        () => new ARiffle { camForce = 0.04f },
        key => ShotKit.Ray(key, count, RayLook.Lightning, jumps: true)) with
    {
        Muzzle = "Effect/Muzzle_Spark",
    };

    public static WeaponPlan Pellets(int count, float degrees, float kick = 0.12f) =>
        Gun(() => new AShotGun { split = count, degree = degrees, camForce = kick }, key => ShotKit.Ray(key, count: 1)) with
        {
            Muzzle = "Effect/Muzzle_Wide",
        };

    public static WeaponPlan Beam(int count) => Gun(() => new AWeaponLaser { camForce = 0.01f }, key => ShotKit.Beam(key, count));

    /// <summary>A projectile that flies straight and goes through several targets.</summary>
    public static WeaponPlan Ball(int pierces, float range, ShotLook look, float radius = 0.12f, float force = 1, int split = 1, float degrees = 0, string hit = "") => new(
        () => new AWeaponProjectileDirection { split = split, randomDegree = degrees, camForce = 0.04f },
        key => ShotKit.Flying(key, Fly(range, pierces, force, hit), look, radius));

    /// <summary>A projectile that sticks in the target or wall that it hits.</summary>
    public static WeaponPlan Sticky(ShotLook look) => new(
        () => new AWeaponProjectileDirection { camForce = 0.04f },
        key => ShotKit.Flying(key, new AProjectile { speed = BallSpeed, lifeTime = 2, projectileType = AProjectile.Type.Stick }, look));

    /// <summary>A projectile that flies on to another target after each hit.</summary>
    public static WeaponPlan Bounce(int hits, float range, ShotLook look) => new(
        () => new AWeaponProjectileDirection { camForce = 0.04f },
        key => ShotKit.Flying(key, Bouncing(range, hits), look, radius: 0.2f));

    /// <summary>A projectile that flies straight and explodes.</summary>
    public static WeaponPlan Shell(float radius, ShotLook look, string pool = "", float scatter = 0) => Cannon(
        () => new AWeaponProjectileTarget { randomRange = scatter, camForce = 0.14f },
        key => ShotKit.Flying(key, new AProjectileBezier { speed = 3, lifeTime = 3, areaDamagePath = pool }, look, blast: new Blast(radius)));

    /// <summary>A projectile that swings out and finds its target by itself.</summary>
    public static WeaponPlan Homing(int count, float radius, ShotLook look, string pool = "", string blast = "Effect/Sparkle") => Gun(
        () => new AWeaponProjectileTarget { split = count, randomRange = count > 1 ? 0.4f : 0, camForce = 0.03f },
        key => ShotKit.Flying(
            key,
            new AProjectileBezier { speed = 1.8f, lifeTime = 3, handleA = new(1.4f), handleB = new(0.6f), followTarget = true, areaDamagePath = pool },
            look, blast: new Blast(radius, blast)));

    /// <summary>A projectile that flies over all obstacles and explodes where it lands.</summary>
    public static WeaponPlan Lob(float radius, ShotLook look, string pool = "", int count = 1, string blast = "Effect/Bomb_Explosion", float force = 1) => Cannon(
        () => new AWeaponProjectileTarget { split = count, randomRange = count > 1 ? 0.7f : 0, camForce = 0.1f, ablePierceWall = true },
        key => ShotKit.Flying(key, Lobbed(pool, force), look, radius: 0, new Blast(radius, blast)));

    /// <summary>Like <see cref="Lob"/>, but after the explosion pieces of the projectile hit targets nearby.</summary>
    public static WeaponPlan Shower(float radius, int pieces, ShotLook look) => Cannon(
        () => new AWeaponProjectileTarget { camForce = 0.1f, ablePierceWall = true },
        key => ShotKit.Flying(key, Splitting(key, pieces), look, radius: 0, new Blast(radius))) with
    {
        Part = key => ShotKit.Flying(key, Piece(), ShotLook.Bullet),
    };

    /// <summary>A cut in front of the hero that also hits targets beside him.</summary>
    public static WeaponPlan Arc(float reach, string sprite = "fx/slash", float force = 2, float kick = 0.08f) =>
        new(() => new AMelee { camForce = kick }, key => ShotKit.Blow(key, reach, sprite, force, ahead: 0.4f)) { Clips = WeaponClips.Blade };

    /// <summary>Drags the hero to the target, strikes there, and throws the target back so that the hero can charge again.</summary>
    public static WeaponPlan Charge(float reach) =>
        new(() => new ARush { rushSpeed = 9, camForce = 0.08f }, key => ShotKit.Blow(key, reach, "fx/sparks-2", force: 3, ahead: 0)) { Clips = WeaponClips.Drill };

    public static WeaponPlan Ring(float radius, string blast) =>
        new(() => new AWeaponProjectileTarget { camForce = 0.1f }, key => ShotKit.Ring(key, new Blast(radius, blast))) { Clips = WeaponClips.Blade };

    /// <summary>A heavy blow beside the hero that throws back everybody there.</summary>
    public static WeaponPlan Slam(float radius) => new(
        () => new AWeaponProjectileTarget { camForce = 0.18f },
        key => ShotKit.Ring(key, new Blast(radius, "Effect/Dust_Blast", IsHeard: false), force: 4))
    {
        Clips = WeaponClips.Blade,
    };

    public static WeaponPlan Flame(float reach, string sprite) => new(
        () => new AWeaponProjectileDirection { camForce = 0.01f },
        key => ShotKit.Stream(key, new AProjectileFirebat { speed = 6, lifeTime = reach / 6, hitCount = 99, force = 0.3f }, sprite));

    public static WeaponPlan Grenade(float radius, string sprite, string pool = "", string blast = "Effect/Bomb_Explosion", float force = 2) =>
        Thrown(key => ShotKit.Flying(key, Lobbed(pool, force), Held(sprite), radius: 0, new Blast(radius, blast)));

    public static WeaponPlan GrenadeShower(float radius, int pieces, string sprite) =>
        Thrown(key => ShotKit.Flying(key, Splitting(key, pieces), Held(sprite), radius: 0, new Blast(radius))) with
        {
            Part = key => ShotKit.Flying(key, Piece(), ShotLook.Bullet),
        };

    public static WeaponPlan Knife(int pierces, string sprite) =>
        Thrown(key => ShotKit.Flying(key, Fly(6, pierces, force: 1), Held(sprite) with { Spins = false }));

    public static WeaponPlan Disc(int hits, string sprite) =>
        Thrown(key => ShotKit.Flying(key, Bouncing(6, hits), Held(sprite), radius: 0.2f));

    public static WeaponPlan Fuse(float radius, float seconds, string sprite) => Thrown(key => ShotKit.Rolling(
        key, new AProjectileGrenade { lifeTime = seconds, force = 3 }, Held(sprite) with { Spins = false }, new Blast(radius)));

    /// <summary>A strike that appears on the target without any flight.</summary>
    public static WeaponPlan Strike(float radius) =>
        new(() => new AWeaponProjectileTarget { camForce = 0.05f, ablePierceWall = true }, key => ShotKit.Shock(key, new Blast(radius, "Effect/Shock_Blast")));

    public static string Fire(int seconds) => $"Pool/fire/{seconds}";

    public static string Poison(int seconds) => $"Pool/poison/{seconds}";

    /// <summary>The look of a weapon that is itself thrown and spins through the air, such as an axe.</summary>
    public static ShotLook Held(string sprite, float size = 0.8f) => new("weapon/" + sprite, size, Spins: true);

    // Chooses the kind of gun by its recoil: machine guns have the weakest, sniper rifles the strongest.
    private static AWeaponHitRay KindOf(float kick) => kick switch
    {
        <= 0.02f => new AMachineGun { camForce = kick },
        <= 0.03f => new APistol { camForce = kick },
        <= 0.1f => new ARiffle { camForce = kick },
        _ => new ASniper { camForce = kick },
    };

    private static WeaponPlan Gun(Func<AWeapon> weapon, Func<string, Entity> shot) => new(weapon, shot) { Muzzle = "Effect/Muzzle" };

    private static WeaponPlan Cannon(Func<AWeapon> weapon, Func<string, Entity> shot) =>
        new(weapon, shot) { Muzzle = "Effect/Muzzle_Large", Clips = WeaponClips.Cannon };

    private static WeaponPlan Thrown(Func<string, Entity> shot) => new(() => new AWeaponThrow(), shot) { Clips = WeaponClips.Thrown };

    private static AProjectile Fly(float range, int pierces, float force, string hit = "") =>
        new() { speed = BallSpeed, lifeTime = range / BallSpeed, hitCount = pierces, force = force, destroyEffectPath = hit, showsOneEffect = true };

    private static AProjectile Bouncing(float range, int hits) =>
        new() { speed = BallSpeed, lifeTime = 2 * range / BallSpeed, hitCount = hits, reflect = true };

    private static AProjectileParabola Lobbed(string pool, float force) =>
        new() { speed = 1.7f, lifeTime = 3, height = 1.2f, areaDamagePath = pool, force = force };

    private static AProjectileParabolaSplit Splitting(string key, int pieces) =>
        new() { speed = 1.7f, lifeTime = 3, height = 1.2f, splitDamagePath = key + WeaponPlan.PartKey, splitCount = pieces };

    private static AProjectile Piece() => new() { speed = BallSpeed, lifeTime = 0.5f, _damageMultiplier = PartShare };
}
