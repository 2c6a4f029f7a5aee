using System.Numerics;
using Game.Fights.Weapons.Projectiles;
using static Game.Fights.Weapons.Arsenal.MonsterPlans;

namespace Game.Fights.Weapons.Arsenal;

/// <summary>
/// The weapons of bosses. Above the first weapon of each boss stands how the player has to move to escape it. The pauses between attacks, in which the player
/// can shoot, are set in the tables.
/// </summary>
internal static class BossArsenal
{
    private const float SafeSec = 0.3f;
    private const float JetSafeSec = 0.7f;   // how long a hit by a jet protects the hero: until the jet has passed, so one mistake costs one hit

    private static readonly ShotLook flame = new("fx/fire-2", Size: 0.8f, IsUpright: true, Trail: 0.12f, TrailColor: Color.Parse("#ff7a2e88"));
    private static readonly ShotLook candle = new("fx/candle", Size: 1.25f, Trail: 0.1f, TrailColor: Color.Parse("#ffd23d88"));

    private static readonly Dictionary<string, WeaponPlan> all = new()
    {
        // The Wax King. The player has to take cover from his flames.
        ["Shoot/wax-king"] = Fan(7, degrees: 90, flame),
        ["Throw/wax-king"] = Throw("fx/fire-1", "Pool/fire/6", overWalls: true),
        ["Summon/wax-king"] = Summon(101, 101, 101),

        // Baron Mole. The player has to wait, and step aside at the last moment.
        ["Ram/mole-baron"] = Charge(speed: 7, rockSec: 1.8f, leads: true),
        ["Map/mole-baron"] = Map(14),
        ["Throw/mole-baron"] = Bomb(count: 3),

        // The Honey Queen. The player has to kill her guards first.
        ["Summon/honey-queen"] = Guards(304, 304),
        ["Burst/honey-queen"] = Bees(5),
        ["Throw/honey-queen"] = Throw("fx/honey-1", "Pool/honey/4", count: 2, blast: "Effect/Syrup_Blast"),

        // The Melting Pot. The player has to go near, then away again.
        ["Throw/melting-pot"] = Wreaths("fx/fire-1", "Pool/fire/2", [3.5f, 5.3f], [1.7f]),
        ["Stamp/melting-pot"] = Crush(2.5f, speed: 1.5f, "Effect/Fire_Blast"),
        ["Burst/melting-pot"] = Wheel(degrees: 36),

        // Emperor Tiers. The player has to step from one gap into the next.
        ["Shoot/feast/wax-king"] = Rings(16, candle),
        ["Throw/feast/wax-king"] = Throw("fx/icing", "Pool/icing/3", count: 3),
        ["Summon/feast/wax-king"] = Summon(205, 205),

        // Baron Rind. The player has to run round a corner.
        ["Ram/feast/mole-baron"] = Charge(speed: 8, hops: 3, rockSec: 0),
        ["Map/feast/mole-baron"] = Hail(),
        ["Throw/feast/mole-baron"] = Wheels(5),

        // The Queen of Syrup. The player has to choose where her puddles fall.
        ["Throw/feast/honey-queen"] = Throw("fx/syrup-drop", "Pool/syrup/20/1.2", radius: 1.2f, blast: "Effect/Syrup_Blast"),
        ["Stamp/feast/honey-queen"] = DropIn(1.8f, speed: 6),
        ["Burst/feast/honey-queen"] = Shoot(speed: 4) with { Shot = key => ShotKit.Flying(key, Ball(4), new ShotLook("fx/blueberry", 0.9f), radius: 0.14f) },

        // The Sunny Side. The player has to run a full circle, ahead of the jet.
        ["Breath/feast/melting-pot"] = ClockHand(degrees: 62),
        ["Throw/feast/melting-pot"] = Throw("fx/yolk", "Pool/fire/3", count: 3),
        ["Burst/feast/melting-pot"] = Star(4, 1.7f, 3.4f, 5.1f, 6.8f),

        // The Hungry Mountain. The player has to move to the beat of its attacks.
        ["Breath/feast/giant"] = Scoops(7, degrees: 108),
        ["Quake/feast/giant"] = Carpet(new Vector2(5, 5)),
    };

    /// <param name="name">the kind of weapon and the drawing of the boss: "Shoot/feast/wax-king"</param>
    public static WeaponPlan? Find(string name) => all.GetValueOrDefault(name);

    /// <summary>Rings of shots that fill the room. Each ring is turned by half a gap, so the player has to step from one gap to the next.</summary>
    private static WeaponPlan Rings(int count, ShotLook look) => new(
        () => new AWeaponProjectileDirection
        {
            split = count,
            randomDegree = 360f * (count - 1) / count,
            turnDegree = 180f / count,
            isEven = true,
            fromMiddle = true,
            aimSpeed = 0,
            aimPath = "Aim/Rays/2.4",
            openSec = 1.8f,
        },
        key => ShotKit.Flying(key, Ball(speed: 2.2f), look, radius: 0.16f));

    /// <summary>Shots that land everywhere except close to the boss, and the next time only close to it.</summary>
    private static WeaponPlan Wreaths(string look, string pool, params float[][] distances) => new(
        () => new AWeaponProjectileTarget { wreaths = distances, ablePierceWall = true, openSec = 3 },
        key => ShotKit.Flying(
            key,
            new AProjectileParabola { speed = 0.8f, lifeTime = 3, height = 2, aimPath = "Aim/Circle", areaDamagePath = pool },
            new ShotLook(look, Spins: true), radius: 0, new Blast(1, "Effect/Fire_Rain")));

    /// <summary>Shots that land in straight rows round the boss; one row always leads to the hero.</summary>
    private static WeaponPlan Star(int rows, params float[] distances) => new(
        () => new AWeaponProjectileTarget { wreaths = [distances], spokes = rows, aimSpeed = 20, ablePierceWall = true, openSec = 2 },
        key => ShotKit.Flying(
            key, new AProjectileParabola { speed = 0.8f, lifeTime = 3, height = 2, aimPath = "Aim/Circle" }, new ShotLook("fx/yolk", Spins: true), radius: 0, new Blast(0.9f, "Effect/Cream_Blast")));

    /// <summary>Wheels that roll in all directions, one of them at the hero, and bounce off the walls until they break.</summary>
    private static WeaponPlan Wheels(int count) => new(
        () => new AWeaponProjectileDirection { split = count, randomDegree = 360f * (count - 1) / count, isEven = true, fromMiddle = true, aimPath = "Aim/Rays/2.4", openSec = 1.5f },
        key => ShotKit.Flying(
            key,
            new AProjectileSplit
            {
                speed = 3,
                lifeTime = 4.5f,
                projectileType = AProjectile.Type.Reflect,
                hitNoDamageSec = SafeSec,
                splitCount = 4,
                splitDamagePath = key + WeaponPlan.PartKey,
            },
            new ShotLook("fx/cheese-wheel", Spins: true), radius: 0.28f))
    {
        Part = key => ShotKit.Flying(key, new AProjectile { speed = 3, lifeTime = 0.5f, hitNoDamageSec = SafeSec }, new ShotLook("fx/bit-cheese", Spins: true), radius: 0.12f),
    };

    /// <summary>A fan of shots, one of which always comes straight at the hero, with a gap beside it.</summary>
    private static WeaponPlan Scoops(int count, float degrees) => new(
        () => new AWeaponProjectileDirection { split = count, randomDegree = degrees, isEven = true, fromMiddle = true, aimPath = "Aim/Cone/4" },
        key => ShotKit.Flying(key, Ball(speed: 3.4f), new ShotLook("fx/scoop", Spins: true), radius: 0.2f));

    /// <summary>Shots that cover a whole area round the target. The size is half of the area's width and height.</summary>
    private static WeaponPlan Carpet(Vector2 size) => new(
        () => new AWeaponProjectileTarget { carpet = size }, key => ShotKit.Falling(key, new Blast(1.3f, "Effect/Cream_Blast")));

    /// <summary>A jet that turns once round the boss, like the hand of a clock.</summary>
    private static WeaponPlan ClockHand(float degrees) => new(
        () => new AWeaponProjectileDirection { sweepRate = degrees, fromMiddle = true, aimPath = "Aim/Line/9", openSec = 2.5f },
        key => ShotKit.Flying(
            key, new AProjectile { speed = 9, lifeTime = 1.1f, hitCount = 9, hitNoDamageSec = JetSafeSec }, new ShotLook("fx/yolk", 0.8f, Trail: 0.3f, TrailColor: Color.Parse("#ffc83daa")), radius: 0.22f));

    /// <summary>Four jets that turn like the spokes of a wheel, so the player has to walk along between two of them.</summary>
    private static WeaponPlan Wheel(float degrees) => new(
        () => new AWeaponProjectileDirection { sweepRate = degrees, split = 4, randomDegree = 270, isEven = true, fromMiddle = true, aimPath = "Aim/Wheel/7", openSec = 1.5f },
        key => ShotKit.Flying(
            key, new AProjectile { speed = 7, lifeTime = 1, hitCount = 9, hitNoDamageSec = JetSafeSec }, new ShotLook("fx/smoke", 1.2f), radius: 0.2f));

    /// <summary>Lumps that fall on the hero one after the other, so the player has to keep moving.</summary>
    private static WeaponPlan Hail() => new(
        () => new AWeaponProjectileTarget { aimSpeed = 20, ablePierceWall = true }, key => ShotKit.Falling(key, new Blast(1, "Effect/Dust_Blast")));

    /// <summary>
    /// The boss runs until something solid stops it. If <paramref name="leads"/> is set, it aims ahead of a running hero, so the
    /// player has to wait before stepping aside.
    /// </summary>
    private static WeaponPlan Charge(float speed, float rockSec, bool leads = false, int hops = 1) =>
        Rush(speed, width: 2.4f, reach: 1.6f, hops: hops, turnSec: 0.8f, leadSpeed: leads ? speed : 0, openSec: 2, rockSec: rockSec);

    /// <summary>The queen drops on the hero from far away, and gets stuck when she lands in her own syrup.</summary>
    private static WeaponPlan DropIn(float radius, float speed) => new(
        () => new ARush { rushSpeed = speed, readySec = 0.5f, aimSpeed = 0, aimPath = Mark("Spot", radius), openSec = 1, stickSec = 2.5f },
        key => ShotKit.Ring(key, new Blast(radius, "Effect/Syrup_Blast")));

    private static AProjectile Ball(float speed) => new() { speed = speed, lifeTime = 10 / speed, hitNoDamageSec = SafeSec };
}
