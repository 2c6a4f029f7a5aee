using static Balance.World.Attack;
using static Balance.World.MonsterClass;

namespace Balance.World;

internal enum MonsterClass
{
    Light,
    Medium,
    Heavy,
    Elite,
    Boss,
    Giant,
    Dummy,
}

/// <summary>Ways to attack. Each is a weapon template that any monster may carry.</summary>
internal enum Attack
{
    Bite,
    Slash,
    Stamp,
    Explode,
    Rush,
    Ram,
    Leap,
    Tunnel,
    Shoot,
    Burst,
    Throw,
    Catch,
    Mend,
    Map,
    Summon,
    Breath,
    Fist,
    Quake,
}

/// <summary>
/// A monster of the first world. Each has a twin in the second with 1000 added to the id, which looks different and plays the
/// same; only bosses fight in a way of their own (<see cref="BossFight"/>). What a twin drops is worth more, and the dungeon makes
/// it stronger.
/// </summary>
internal sealed record Monster(int Id, string Sprite, MonsterClass Class, params Attack[] Attacks)
{
    public static readonly Monster[] All =
    [
        new(101, "skeleton", Medium, Shoot) { HitPart = 1.2f },
        new(102, "bone-hound", Light, Rush) { HitPart = 1.2f },
        new(103, "ghost", Light, Bite) { HitPart = 1.2f, HealthPart = 0.85f, Evade = 0.15f, MoveSpeed = 0.9f }, // some shots go right through
        new(104, "cat-mummy", Medium, Throw) { HitPart = 1.2f },
        new(105, "grave-guard", Heavy, Slash) { HitPart = 0.4f, HealthPart = 0.65f }, // they come in fours
        new(106, "coffin", Elite, Summon) { HealthPart = 0.5f, AttackSec = 8 }, // its friends take most of the time
        new(107, "flea", Light, Leap) { HitPart = 1.2f, HealthPart = 1.4f },
        new(108, "sock", Light, Catch) { HitPart = 1.2f, HealthPart = 1.5f, MoveSpeed = 2 },   // they come in twos
        new(109, "nurse", Medium, Mend),
        new(110, "riser", Medium, Tunnel),
        new(191, "wax-king", Boss) { HitPart = 0.45f, HealthPart = 1 }, // the first boss of all
        new(192, "wax-king", Boss) { HitPart = 0.7f, HealthPart = 0.16f }, // one of two at once
        new(193, "wax-king", Boss) { Blows = 2, HitPart = 0.3f, HealthPart = 0.2f, GoldPart = 0 }, // his understudy, in the first lesson
        new(201, "goblin", Medium, Burst),
        new(202, "rat", Light, Bite) { HitPart = 0.8f },
        new(203, "goblin-bomber", Medium, Throw) { HitPart = 0.55f },
        new(204, "bat", Light, Bite) { HealthPart = 0.85f, Evade = 0.15f },
        new(205, "powder-keg", Light, Explode),
        new(206, "cart-troll", Elite, Ram) { HitPart = 0.5f, HealthPart = 0.4f }, // its friends are there as well
        new(291, "mole-baron", Boss) { HitPart = 1, HealthPart = 0.65f },
        new(292, "mole-baron", Boss) { HitPart = 0.6f, HealthPart = 0.16f },
        new(301, "toadstool", Medium, Throw) { HitPart = 0.65f },
        new(302, "slime", Light, Rush) { HitPart = 0.5f }, // they come in swarms
        new(303, "beetle", Heavy, Ram) { HitPart = 0.8f },
        new(304, "wasp", Light, Shoot) { HitPart = 0.8f },
        new(305, "puffball", Light, Explode) { HitPart = 0.8f },
        new(306, "mantis", Elite, Slash) { HitPart = 0.4f, HealthPart = 0.4f },
        new(391, "honey-queen", Boss) { HitPart = 1.3f, HealthPart = 0.75f },
        new(401, "imp", Light, Throw) { HitPart = 0.8f },
        new(402, "kettle", Medium, Burst) { HitPart = 0.5f },
        new(403, "bear-trap", Medium, Rush) { HitPart = 0.8f, DetectRange = 2 }, // it lies in wait
        new(404, "tin-guard", Heavy, Slash) { HitPart = 0.4f, HealthPart = 0.6f },
        new(405, "lantern-moth", Light, Explode),
        new(406, "golem", Elite, Quake) { HitPart = 0.95f, HealthPart = 0.5f, MoveSpeed = 0.7f, Range = 3, AttackSec = 4 }, // it stamps where it stands
        new(491, "melting-pot", Boss) { HitPart = 1.3f, HealthPart = 0.75f },
        new(501, "snowman", Medium, Throw) { HitPart = 0.8f },
        new(502, "penguin", Medium, Shoot) { HitPart = 0.8f },
        new(503, "woolly-wolf", Light, Rush) { HitPart = 0.45f },
        new(504, "ice-spirit", Light, Shoot) { HitPart = 0.55f, HealthPart = 0.85f, Evade = 0.15f },
        new(505, "igloo-crab", Heavy, Bite) { HitPart = 0.8f, AttackSec = 4 },   // its house is down for half of the time
        new(506, "yeti", Elite, Stamp) { HitPart = 0.35f, HealthPart = 0.5f },
        new(603, "turret", Heavy, Burst) { MoveSpeed = 0, Area = 3, HealthPart = 0.7f }, // always four of them
        new(604, "training-dummy", Dummy) { Area = 1 },
        new(7777, "giant", Giant) { HitPart = 0.8f, HealthPart = 0.75f, Area = 5 },
    ];

    /// <summary>The bats that carry the prize of the helicopter runs, one for each tier.</summary>
    public static readonly Monster[] Couriers = [.. Enumerable.Range(1, 4).Select(tier => new Monster(610 + tier, "bat", Light, Bite) { Area = 1 })];

    /// <summary>The same monster in the second world.</summary>
    public int TwinId => Id + (Class == Giant ? 1 : 1000);

    public float HealthPart { get; init; } = 1;

    public float HitPart { get; init; } = 1;

    /// <summary>The part of all shots that it dodges.</summary>
    public float Evade { get; init; }

    /// <summary>From one attack to the next, if not as its weapon has it.</summary>
    public float? AttackSec { get; init; }

    /// <summary>How near it goes, if not as its weapon has it.</summary>
    public float? Range { get; init; }

    public float MoveSpeed { get; init; } = Of(Class, 1.6f, 1.1f, 0.8f, 1, 1, 1, 0);

    /// <summary>The area whose gold it drops in the first world; five more in the second.</summary>
    public int Area { get; init; } = Id / 100;

    public float Health => HealthPart * Of(Class, 150, 210, 350, 1750, 12000, 20000, 1000000);

    /// <summary>The damage of a plain hit.</summary>
    public float Hit => HitPart * Of(Class, 50, 70, 90, 130, 160, 200, 0);

    public float DetectRange { get; init; } = Of(Class, 11, 11, 11, 12, 20, 20, 0);

    public int Armor => (int)Of(Class, 0, 0, 5, 5, 10, 10, 0);

    /// <summary>Against the gold of a medium monster.</summary>
    public float GoldPart { get; init; } = Of(Class, 0.7f, 1, 1.5f, 10, 40, 60, 0);

    /// <summary>How many of its attacks a boss knows.</summary>
    public int Blows { get; init; } = 3;

    public bool IsBoss => Class is Boss or Giant;

    /// <summary>Alone at the end of a dungeon. The others come in twos, or in the first lesson.</summary>
    public bool IsLastBoss => Class == Giant || (Class == Boss && Id % 100 == 91);

    public string Template => Folder + Sprite;

    public string TwinSprite => Class == Dummy ? Sprite : "feast/" + Sprite;

    public string TwinTemplate => Folder + TwinSprite;

    private string Folder => IsBoss ? "Boss/" : "Monster/";

    /// <summary>A boss and his twin have weapons of their own.</summary>
    /// <param name="slot">from 0</param>
    /// <param name="id">the monster's own, or that of its twin</param>
    public int WeaponId(int slot, int id) => slot < (IsBoss ? Blows : Attacks.Length) ? 800000 + 10 * (IsBoss ? id : Id) + slot + 1 : 0;

    private static float Of(MonsterClass of, float light, float medium, float heavy, float elite, float boss, float giant, float dummy) => of switch
    {
        Light => light,
        Medium => medium,
        Heavy => heavy,
        Elite => elite,
        Boss => boss,
        Giant => giant,
        _ => dummy,
    };
}
