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

/// <summary>The ways to attack. Each is a weapon template that any monster can use.</summary>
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
/// A monster of the first world. Its twin in the second world has an id 1000 higher, looks different and is as strong, except for
/// bosses (<see cref="BossFight"/>). The twin drops more valuable things, and its dungeon makes it stronger.
/// </summary>
internal sealed record Monster(int Id, string Sprite, MonsterClass Class, params Attack[] Attacks)
{
    public static readonly Monster[] All =
    [
        new(101, "skeleton", Medium, Shoot) { HitPart = 1.45f, TwinHit = 0.4f },
        new(102, "bone-hound", Light, Rush) { HitPart = 1.2f, TwinHit = 0.9f },
        new(103, "ghost", Light, Bite) { HitPart = 1, HealthPart = 0.85f, Evade = 0.15f, MoveSpeed = 0.9f, TwinHit = 1.6f }, // some shots go through it
        new(104, "cat-mummy", Medium, Throw) { HitPart = 1.05f },
        new(105, "grave-guard", Heavy, Slash) { HitPart = 0.4f, HealthPart = 0.65f }, // always four at a time
        new(106, "coffin", Elite, Summon) { HealthPart = 0.5f, AttackSec = 8 }, // most of the fight is against its helpers
        new(107, "flea", Light, Leap) { HitPart = 1.2f, HealthPart = 1.4f, TwinHit = 0.5f },
        new(108, "sock", Light, Catch) { HitPart = 1.2f, HealthPart = 1.5f, MoveSpeed = 2 },   // always two at a time
        new(109, "nurse", Medium, Mend),
        new(110, "riser", Medium, Tunnel) { HitPart = 0.9f, TwinHit = 0.6f },
        new(191, "wax-king", Boss) { HitPart = 0.45f, HealthPart = 1 }, // the first boss of the game
        new(192, "wax-king", Boss) { HitPart = 0.5f, HealthPart = 0.16f }, // for a fight against two of them at once
        new(193, "wax-king", Boss) { Blows = 2, HitPart = 0.3f, HealthPart = 0.2f, GoldPart = 0 }, // for the tutorial
        new(201, "goblin", Medium, Burst) { HitPart = 1.8f, TwinHit = 0.5f },
        new(202, "rat", Light, Bite) { HitPart = 0.65f, TwinHit = 0.35f },
        new(203, "goblin-bomber", Medium, Throw) { HitPart = 1.2f, TwinHit = 1.2f },
        new(204, "bat", Light, Bite) { HitPart = 0.8f, HealthPart = 0.85f, Evade = 0.15f, TwinHit = 1.7f },
        new(205, "powder-keg", Light, Explode),
        new(206, "cart-troll", Elite, Ram) { HitPart = 0.75f, HealthPart = 0.4f }, // comes with helpers
        new(291, "mole-baron", Boss) { HitPart = 1, HealthPart = 0.65f },
        new(292, "mole-baron", Boss) { HitPart = 0.35f, HealthPart = 0.16f },
        new(301, "toadstool", Medium, Throw) { HitPart = 1, TwinHit = 0.8f },
        new(302, "slime", Light, Rush) { HitPart = 0.35f, TwinHit = 2 }, // comes in swarms
        new(303, "beetle", Heavy, Ram) { HitPart = 1.2f },
        new(304, "wasp", Light, Shoot) { HitPart = 0.95f },
        new(305, "puffball", Light, Explode) { HitPart = 0.8f },
        new(306, "mantis", Elite, Slash) { HitPart = 0.32f, HealthPart = 0.4f, TwinHit = 1.4f },
        new(391, "honey-queen", Boss) { HitPart = 1.3f, HealthPart = 0.75f },
        new(401, "imp", Light, Throw) { HitPart = 1.2f, TwinHit = 0.5f },
        new(402, "kettle", Medium, Burst) { HitPart = 0.8f },
        new(403, "bear-trap", Medium, Rush) { HitPart = 0.95f, DetectRange = 2, TwinHit = 1.2f }, // waits until the hero is near
        new(404, "tin-guard", Heavy, Slash) { HitPart = 0.4f, HealthPart = 0.6f, TwinHit = 2 },
        new(405, "lantern-moth", Light, Explode) { HitPart = 0.8f },
        new(406, "golem", Elite, Quake) { HitPart = 1.1f, HealthPart = 0.5f, MoveSpeed = 0.7f, Range = 3, AttackSec = 4 }, // attacks without moving
        new(491, "melting-pot", Boss) { HitPart = 1.3f, HealthPart = 0.75f },
        new(501, "snowman", Medium, Throw) { HitPart = 1.3f, TwinHit = 0.5f },
        new(502, "penguin", Medium, Shoot) { HitPart = 1.3f, TwinHit = 0.8f },
        new(503, "woolly-wolf", Light, Rush) { HitPart = 0.3f, TwinHit = 1.2f },
        new(504, "ice-spirit", Light, Shoot) { HitPart = 0.5f, HealthPart = 0.85f, Evade = 0.15f, TwinHit = 1.3f },
        new(505, "igloo-crab", Heavy, Bite) { HitPart = 0.55f, AttackSec = 4, TwinHit = 2 },   // it hides in its house for half of the time
        new(506, "yeti", Elite, Stamp) { HitPart = 0.25f, HealthPart = 0.5f, TwinHit = 2.5f },
        new(603, "turret", Heavy, Burst) { MoveSpeed = 0, Area = 3, HealthPart = 0.7f }, // always four at a time
        new(604, "training-dummy", Dummy) { Area = 1 },
        new(7777, "giant", Giant) { HitPart = 0.8f, HealthPart = 0.75f, Area = 5 },
    ];

    /// <summary>Bats that carry the reward of the helicopter runs, one for each step.</summary>
    public static readonly Monster[] Couriers = [.. Enumerable.Range(1, 4).Select(tier => new Monster(610 + tier, "bat", Light, Bite) { Area = 1 })];

    public int TwinId => Id + (Class == Giant ? 1 : 1000);

    public float HealthPart { get; init; } = 1;

    /// <summary>High for attacks that one can see coming and dodge, such as shots and marked places. Low for bites and swarms, which hurt careful players too.</summary>
    public float HitPart { get; init; } = 1;

    /// <summary>The hits of its twin relative to its own: lower when the twin strikes more often or farther, higher when one sees it coming better.</summary>
    public float TwinHit { get; init; } = 1;

    /// <summary>The share of shots that miss the monster.</summary>
    public float Evade { get; init; }

    /// <summary>The seconds between two attacks; null for those of its weapon.</summary>
    public float? AttackSec { get; init; }

    /// <summary>The distance at which it attacks; null for that of its weapon.</summary>
    public float? Range { get; init; }

    public float MoveSpeed { get; init; } = Of(Class, 1.6f, 1.1f, 0.8f, 1, 1, 1, 0);

    /// <summary>The area whose gold it drops in the first world. In the second world the number is higher by five.</summary>
    public int Area { get; init; } = Id / 100;

    public float Health => HealthPart * Of(Class, 150, 210, 350, 1750, 12000, 20000, 1000000);

    /// <summary>The damage of a plain hit.</summary>
    public float Hit => HitPart * Of(Class, 50, 70, 90, 130, 160, 200, 0);

    public float DetectRange { get; init; } = Of(Class, 11, 11, 11, 12, 20, 20, 0);

    public int Armor => (int)Of(Class, 0, 0, 5, 5, 10, 10, 0);

    /// <summary>The gold relative to that of a medium monster.</summary>
    public float GoldPart { get; init; } = Of(Class, 0.7f, 1, 1.5f, 10, 40, 60, 0);

    /// <summary>The number of attacks that a boss has.</summary>
    public int Blows { get; init; } = 3;

    public bool IsBoss => Class is Boss or Giant;

    /// <summary>Whether it is a boss that fights alone at the end of a dungeon. Other bosses appear in pairs or in the tutorial.</summary>
    public bool IsLastBoss => Class == Giant || (Class == Boss && Id % 100 == 91);

    public string Template => Folder + Sprite;

    public string TwinSprite => Class == Dummy ? Sprite : "feast/" + Sprite;

    public string TwinTemplate => Folder + TwinSprite;

    private string Folder => IsBoss ? "Boss/" : "Monster/";

    /// <summary>The id of a weapon. A boss and its twin have different weapons.</summary>
    /// <param name="slot">the number of the weapon, from 0</param>
    /// <param name="id">the id of the monster or of its twin</param>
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
