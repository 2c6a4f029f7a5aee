using Game.Fights.Weapons.Projectiles;

namespace Game.Fights.Weapons.Arsenal;

/// <summary>The kinds of weapons from which <see cref="MonsterArsenal"/> chooses.</summary>
internal static class MonsterPlans
{
    private const float SafeSec = 0.3f;   // how long the hero is safe after a hit, so that many shots at once hurt only once
    private const float RushRange = 5;    // charges start from no farther away
    private const float ArmLength = 0.6f;
    private const float Bite = 1.4f;      // how far a charge hurts beyond its end
    private const float JetLength = 7;    // from the muzzle on
    private const float TurnSec = 0.6f;   // how long the next leap of an attack is announced
    private const float Gap = 2.2f;       // the distance between shots that land together, as a multiple of their radius: their marks lie side by side

    /// <summary>Balls that the player can dodge. Several at once leave gaps between them.</summary>
    public static WeaponPlan Shoot(float speed = 3, float size = 1, int count = 1, float degrees = 30) => new(
        () => new AWeaponProjectileDirection { split = count, randomDegree = degrees * (count - 1), isEven = count > 1 },
        key => ShotKit.Flying(key, Ball(speed), ShotLook.Enemy with { Size = size }, radius: 0.12f * size));

    /// <summary>Several balls at once, spread evenly.</summary>
    public static WeaponPlan Fan(int count, float degrees, ShotLook look) => new(
        () => new AWeaponProjectileDirection { split = count, randomDegree = degrees, turnDegree = degrees / (count - 1) / 2, isEven = true, aimPath = "Aim/Fan/8", openSec = 2 },
        key => ShotKit.Flying(key, Ball(speed: 2.8f), look, radius: 0.16f));

    /// <summary>A jet along a line that is marked beforehand. With an aim speed it follows the hero, slower than he runs.</summary>
    public static WeaponPlan Steam(int puffs, float speed = 6, float aimSpeed = 0, float safeSec = SafeSec) => new(
        () => new AWeaponProjectileDirection { aimSpeed = aimSpeed, aimPath = Mark("Line", JetLength + 1) },
        key => ShotKit.Flying(key, new AProjectile { speed = speed, lifeTime = JetLength / speed, hitNoDamageSec = safeSec }, new ShotLook("fx/smoke", 0.9f), radius: 0.2f))
    {
        Clips = WeaponClips.Series(puffs, 0.06f),
    };

    public static WeaponPlan Burst(int shots, float pauseSec, float speed = 3) => Shoot(speed) with { Clips = WeaponClips.Series(shots, pauseSec) };

    /// <summary>Bees that first swarm round their queen, then fly in curves to the place where they were sent.</summary>
    public static WeaponPlan Bees(int count) => new(
        () => new AWeaponEnergy { split = count, emitTimeRangeMin = 0.15f, emitTimeRangeMax = 0.3f },
        key => ShotKit.Flying(
            key,
            new AProjectileEnergy
            {
                speed = 0.9f,
                lifeTime = 5,
                hover = new Hover { fireTimeRangeMin = 0.4f, fireTimeRangeMax = 0.8f, targetRandomMax = 0.8f },
                handleA = new(2.5f),
                handleB = new(1),
                hitNoDamageSec = SafeSec,
                aimPath = "Aim/Circle",
            },
            new ShotLook("monster/wasp", 0.6f), blast: new Blast(0.4f, "Effect/Small_Explosion")));

    /// <summary>Icicles that wait beside their sender and then fly over rocks and walls to a marked place.</summary>
    public static WeaponPlan Icicles(int count = 1) => new(
        () => new AWeaponProjectileTarget { split = count, ablePierceWall = true },
        key => ShotKit.Flying(
            key,
            new AFlyingDagger
            {
                speed = 3.5f,
                lifeTime = 5,
                height = 0.5f,
                hover = new Hover { fireTimeRangeMin = 0.2f, fireTimeRangeMax = 0.5f * count, adjustRotation = true },
                hitNoDamageSec = SafeSec,
                aimPath = "Aim/Circle",
            },
            new ShotLook("fx/icicle"), radius: 0, new Blast(0.6f, "Effect/Ice_Blast")));

    /// <summary>
    /// A projectile that flies in an arc to a place marked with a red circle. With a lead speed it lands where a running hero will be. Some are also thrown at
    /// a hero who hides behind a wall.
    /// </summary>
    public static WeaponPlan Throw(
        string look = "", string pool = "", int count = 1, float radius = 1, float knockBack = 0, string blast = "Effect/Bomb_Explosion", float leadSpeed = 0,
        bool overWalls = false) => new(
        () => new AWeaponProjectileTarget
        {
            split = count,
            gap = Gap * radius,
            leadSpeed = leadSpeed,
            ablePierceWall = overWalls,
            aimPath = count > 1 ? "" : "Aim/Parabola",
        },
        key => ShotKit.Flying(
            key,
            new AProjectileParabola { speed = 1, lifeTime = 3, height = 2, aimPath = "Aim/Circle", areaDamagePath = pool, knockBack = knockBack },
            look == "" ? ShotLook.EnemyBig : new ShotLook(look, Spins: true), radius: 0, new Blast(radius, blast)));

    /// <summary>Something that breaks where it lands. Its halves fly on to both sides, where they hit whoever has run on instead of taking a step.</summary>
    public static WeaponPlan Halves(string look, float knockBack, string blast)
    {
        const float HalfRadius = 0.7f, HalfHit = 0.5f;
        var whole = Throw(look, knockBack: knockBack, blast: blast);
        return whole with
        {
            Shot = key => ShotKit.Flying(
                key,
                new AProjectileParabolaSplit { speed = 1, lifeTime = 3, height = 2, aimPath = "Aim/Circle", knockBack = knockBack, aside = 2.3f, splitDamagePath = key + WeaponPlan.PartKey },
                new ShotLook(look, 1.3f, Spins: true), radius: 0, new Blast(1, blast)),
            Part = key => ShotKit.Flying(
                key, new AProjectileParabola { speed = 1.2f, lifeTime = 3, height = 1, aimPath = "Aim/Circle", _damageMultiplier = HalfHit }, new ShotLook(look, 0.8f, Spins: true), radius: 0, new Blast(HalfRadius, blast)),
        };
    }

    /// <summary>A bomb that rolls, with a circle that shows its blast.</summary>
    public static WeaponPlan Bomb(string look = "weapon/bomb", int count = 1) => new(
        () => new AWeaponProjectileTarget { split = count, gap = Gap },
        key => ShotKit.Rolling(key, new AProjectileThrow { lifeTime = 1.6f, aimPath = "Aim/Circle" }, new ShotLook(look, 0.8f), new Blast(1)));

    /// <summary>A charge at the hero. With a width it goes on until a wall stops it, and hits everybody within that width on the way.</summary>
    public static WeaponPlan Rush(
        float speed = 4, float width = 0, float reach = 0.8f, int length = 5, int hops = 1, float turnSec = 0, float leadSpeed = 0, float openSec = 0,
        float rockSec = 0) => new(
        () => new ARush
        {
            rushSpeed = speed,
            toWall = width > 0,
            readySec = 0.25f,
            aimSpeed = 0,
            hops = hops,
            hopLength = width > 0 ? 99 : length,
            turnSec = turnSec,
            leadSpeed = leadSpeed,
            openSec = openSec,
            rockSec = rockSec,
            aimPath = width > 0 ? Mark("Line/9", width) : Mark("Line", MathF.Min(length + Bite, RushRange)),
        },
        key => ShotKit.Blow(key, reach, "fx/hit-star", knockBack: width > 0 ? 5 : 0))
        {
            Clips = WeaponClips.Blade,
        };

    /// <summary>A charge in hops, which hurts only where the monster lands.</summary>
    public static WeaponPlan Hop(int count) => new(
        () => new ARush { rushSpeed = 3.2f, readySec = 0.25f, aimSpeed = 0, hops = count, hopLength = 1.6f },
        key => ShotKit.Ring(key, new Blast(0.8f, "Effect/Splat")))
    {
        Clips = WeaponClips.Blade,
    };

    /// <summary>A blow with teeth, claws or blades.</summary>
    public static WeaponPlan Strike(float reach, string sprite = "fx/slash", int blows = 1, float pauseSec = 0.5f, float knockBack = 0, float openSec = 0) => new(
        () => new AMelee { delaySec = 0.05f, openSec = openSec, aimPath = reach > 1 ? Mark("Cone", reach + ArmLength) : "" }, key => ShotKit.Blow(key, reach, sprite, knockBack: knockBack))
    {
        Clips = blows > 1 ? WeaponClips.Series(blows, pauseSec) : WeaponClips.Blade,
    };

    /// <summary>Two blows, the first of them with something else.</summary>
    public static WeaponPlan Strikes(float reach, string first, float knockBack, float openSec)
    {
        var plan = Strike(reach, blows: 2, knockBack: knockBack, openSec: openSec);
        return plan with
        {
            Weapon = () =>
            {
                var weapon = (AMelee)plan.Weapon();
                weapon.beginsWithPart = true;
                return weapon;
            },
            Part = key => ShotKit.Blow(key, reach, first, height: 0.7f),
        };
    }

    /// <summary>A blow that hurts everybody round the monster, after a warning.</summary>
    public static WeaponPlan Stamp(float radius, string blast = "Effect/Dust_Blast", float openSec = 0) => new(
        () => new AWeaponProjectileTarget { openSec = openSec, aimPath = Mark("Ring", radius) }, key => ShotKit.Ring(key, new Blast(radius, blast)))
    {
        Clips = WeaponClips.Late(0.5f),
    };

    /// <summary>The monster follows the hero in the air, with a mark on the floor below it, and then comes down.</summary>
    public static WeaponPlan Crush(float radius, float speed, string blast) => new(
        () => new ABossWeaponCrusher { speed = speed, lifeSec = 1.6f, ablePierceWall = true, openSec = 1.5f, aimPath = Mark("Ring", radius) }, key => ShotKit.Ring(key, new Blast(radius, blast)));

    /// <summary>The monster follows the hero below the floor, waits for a moment, and comes up.</summary>
    public static WeaponPlan Tunnel(float radius) => new(
        () => new ABossWeaponCrusher
        {
            speed = 2.4f,
            lifeSec = 2.4f,
            stillSec = 0.5f,
            isBelow = true,
            ablePierceWall = true,
            openSec = 1.5f,
            aimPath = Mark("Ring", radius),
        },
        key => ShotKit.Ring(key, new Blast(radius, "Effect/Rock_Blast")));

    /// <summary>A leap at the hero, over rocks and all other obstacles.</summary>
    public static WeaponPlan Leap(float radius, int hops = 1) => new(
        () => new ARush { flightSec = 0.8f, readySec = 0.4f, aimSpeed = 0, hops = hops, turnSec = TurnSec, aimPath = Mark("Spot", radius) },
        key => ShotKit.Ring(key, new Blast(radius, "Effect/Dust_Blast")));

    /// <summary>A high leap to a marked place.</summary>
    public static WeaponPlan Bound(float radius, int hops = 1) => new(
        () => new ARush { flightSec = 0.6f, readySec = 0.25f, aimSpeed = 0, hops = hops, turnSec = TurnSec, aimPath = Mark("Spot", radius) },
        key => ShotKit.Ring(key, new Blast(radius, "Effect/Dust_Blast")))
    {
        Clips = WeaponClips.Blade,
    };

    /// <summary>Balls thrown to another monster, which hit the hero when he stands between.</summary>
    public static WeaponPlan Catch(int balls, string look) => new(
        () => new AWeaponProjectileTarget { aimPath = "Aim/Cord/9" },
        key => ShotKit.Flying(
            key, new AProjectile { speed = 5, lifeTime = 3, hitCount = 9, hitNoDamageSec = 0.7f, endsAtGoal = true }, new ShotLook(look, Spins: true), radius: 0.2f))
    {
        Clips = WeaponClips.Series(balls, 0.3f, after: 0.3f),
    };

    /// <summary>Projectiles that heal where they land.</summary>
    public static WeaponPlan Mend(string look, int count = 1) => new(
        () => new AWeaponProjectileTarget { split = count, gap = Gap, leadSpeed = 5 },
        key => ShotKit.Flying(key, new ABandage { speed = 1.1f, lifeTime = 3, height = 1.6f, aimPath = "Aim/Aid" }, new ShotLook(look, Spins: true), radius: 0));

    /// <summary>The monster explodes near the hero or when it is shot. Some leave a pool of fire or poison.</summary>
    public static WeaponPlan Explode(string blast = "Effect/Bomb_Explosion", string pool = "", float share = 1) =>
        new(() => new AWeaponBomMob { aimPath = "Aim/Ring/1.5" }, key => ShotKit.Ring(key, new Blast(1.5f, blast), pool, share)) { Clips = WeaponClips.Late(0.8f) };

    /// <summary>Calls guards. As long as one of them lives, the caller cannot be hurt.</summary>
    public static WeaponPlan Guards(params int[] monsters) =>
        new(() => new AWeaponSummon { summonMonsterIds = monsters, areGuards = true }, _ => throw new NotSupportedException("Those who are called do the fighting"));

    public static WeaponPlan Summon(params int[] monsters) =>
        new(() => new AWeaponSummon { summonMonsterIds = monsters }, _ => throw new NotSupportedException("Those who are called do the fighting"));

    /// <summary>Rocks that fall on marked places of the room.</summary>
    public static WeaponPlan Map(int rocks = 1) => new(() => new AWeaponMap { randomRange = 1 }, key => ShotKit.Falling(key, new Blast(1, "Effect/Dust_Blast")))
    {
        Clips = WeaponClips.Series(rocks, 0.25f),
    };

    /// <summary>A stream of fire that turns with the monster's head.</summary>
    public static WeaponPlan Breath() => new(
        () => new AWeaponProjectileDirection { aimPath = "Aim/Line/11" },
        key => ShotKit.Stream(key, new AProjectile { speed = 7, lifeTime = 1.7f, hitCount = 9, hitNoDamageSec = SafeSec }, "fx/fire-"));

    /// <summary>Rocks that fall round the point of a blow.</summary>
    public static WeaponPlan Quake(int rocks) => new(
        () => new AWeaponProjectileTarget { split = rocks, randomRange = 4 }, key => ShotKit.Falling(key, new Blast(1, "Effect/Dust_Blast")));

    /// <summary>Rocks that fall in a circle round the monster, so the player is safe on either side of it. Each attack takes the next distance.</summary>
    public static WeaponPlan Shower(params float[][] distances) => new(
        () => new AWeaponProjectileTarget { wreaths = distances, ablePierceWall = true, openSec = 1.5f }, key => ShotKit.Falling(key, new Blast(0.9f, "Effect/Rock_Blast")));

    /// <summary>A single heavy blow with the giant's hand.</summary>
    public static WeaponPlan Fist() => new(
        () => new AWeaponThrow { aimPath = "Aim/Spot/1.2" }, key => ShotKit.Shock(key, new Blast(1.2f, "Effect/Dust_Blast")))
    {
        Clips = WeaponClips.Thrown,
    };

    /// <summary>The template of a mark on the floor.</summary>
    public static string Mark(string shape, float size) => FormattableString.Invariant($"Aim/{shape}/{size}");

    private static AProjectile Ball(float speed) => new() { speed = speed, lifeTime = 8 / speed, hitNoDamageSec = SafeSec };
}
