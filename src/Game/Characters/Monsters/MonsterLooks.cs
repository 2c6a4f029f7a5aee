using Engine.Animation;
using Game.Characters.Figures;
using static Game.Characters.Figures.MonsterMotions;

namespace Game.Characters.Monsters;

/// <summary>How one kind of monster moves and behaves; how it fights is said by its weapon.</summary>
/// <param name="Gait">how it stands and goes</param>
/// <param name="Attack">how it threatens</param>
/// <param name="Dead">how it ends</param>
internal sealed record MonsterLook(Gait Gait, Clip Attack, Clip Dead)
{
    /// <summary>How high it flies; what flies crosses holes.</summary>
    public float Lift { get; init; }

    /// <summary>It goes through walls as well.</summary>
    public bool IsGhost { get; init; }

    /// <summary>What weighs more is pushed less.</summary>
    public float Mass { get; init; } = 1;

    public Manner Manner { get; init; }

    /// <summary>Its attack is to run at somebody, and so it looks meanwhile.</summary>
    public Clip? Charge { get; init; }

    /// <summary>What it does after an attack.</summary>
    public Clip? Rest { get; init; }

    /// <summary>It holds a shield before it, and turns it by so many degrees a second.</summary>
    public float ShieldTurn { get; init; }

    /// <summary>Bosses threaten in another way with each weapon.</summary>
    public Clip[] OtherAttacks { get; init; } = [];

    public Moves GetMoves(bool isBoss = false) => new(Gait, [Attack, .. OtherAttacks], Dead, Charge, Rest, isBoss);
}

/// <summary>
/// All monsters, by their drawings: no two of them play alike. Only those of the second world, in the folder "feast", play like
/// the one of the same name.
/// </summary>
internal static class MonsterLooks
{
    private static readonly MonsterLook usual = new(Walker, MonsterAttacks.Shoot, MonsterDeaths.Tumble);
    private static readonly MonsterLook flyer = new(Flyer, MonsterAttacks.Shoot, MonsterDeaths.SpinDown) { Lift = 0.35f };
    private static readonly MonsterLook elite = new(Heavy, MonsterAttacks.Stamp, MonsterDeaths.Topple) { Mass = 6 };

    private static readonly Dictionary<string, MonsterLook> monsters = new()
    {
        // Candle Crypts
        ["skeleton"] = usual with { Dead = MonsterDeaths.FallApart },
        ["bone-hound"] = usual with { Attack = MonsterAttacks.Charge, Charge = MonsterCharges.Gallop, Rest = MonsterRests.Pant, Dead = MonsterDeaths.FallApart },
        ["ghost"] = new(Glider, MonsterAttacks.Bite, MonsterDeaths.FlutterAway) { Lift = 0.2f, IsGhost = true },
        ["cat-mummy"] = usual with { Attack = MonsterAttacks.Throw },
        ["grave-guard"] = usual with { Attack = MonsterAttacks.Slash, Mass = 2, ShieldTurn = 40, Dead = MonsterDeaths.Topple },
        ["coffin"] = elite with { Attack = MonsterAttacks.Call, Dead = MonsterDeaths.FallApart },

        // Grumble Mine
        ["goblin"] = usual with { Rest = MonsterRests.TeaBreak },
        ["rat"] = usual with { Attack = MonsterAttacks.Bite, Dead = MonsterDeaths.OnItsBack },
        ["goblin-bomber"] = usual with { Attack = MonsterAttacks.Throw },
        ["bat"] = flyer with { Attack = MonsterAttacks.Bite, Manner = Manner.Visits },
        ["powder-keg"] = usual with { Attack = MonsterAttacks.Swell, Dead = MonsterDeaths.Burst },
        ["cart-troll"] = elite with { Attack = MonsterAttacks.Charge, Charge = MonsterCharges.Roll, Rest = MonsterRests.Pant },

        // Honey Hollow
        ["toadstool"] = usual with { Attack = MonsterAttacks.Throw, Dead = MonsterDeaths.Splat },
        ["slime"] = new(Hopper, MonsterAttacks.Crouch, MonsterDeaths.Splat) { Charge = MonsterCharges.Hops },
        ["beetle"] = new(Flyer, MonsterAttacks.Charge, MonsterDeaths.OnItsBack) { Lift = 0.1f, Mass = 2, Charge = MonsterCharges.Dive, Rest = MonsterRests.Dazed },
        ["wasp"] = flyer with { Manner = Manner.Circles },
        ["puffball"] = new(Hopper, MonsterAttacks.Swell, MonsterDeaths.Burst),
        ["mantis"] = elite with { Attack = MonsterAttacks.TwoSlashes, Rest = MonsterRests.Bow },

        // Cinder Works
        ["imp"] = usual with { Attack = MonsterAttacks.Throw, Dead = MonsterDeaths.BurnOut },
        ["kettle"] = new(Hopper, MonsterAttacks.Whistle, MonsterDeaths.TakeOff) { Rest = MonsterRests.Pant },
        ["bear-trap"] = new(Sitter, MonsterAttacks.Crouch, MonsterDeaths.FallApart) { Charge = MonsterCharges.Leap, Manner = Manner.Lurks },
        ["tin-guard"] = usual with { Attack = MonsterAttacks.Slash, Mass = 2, ShieldTurn = 35, Rest = MonsterRests.RunDown, Dead = MonsterDeaths.FallApart },
        ["lantern-moth"] = flyer with { Attack = MonsterAttacks.Swell },
        ["golem"] = elite with { Dead = MonsterDeaths.FallApart },

        // Frosty Heights
        ["snowman"] = new(Hopper, MonsterAttacks.Throw, MonsterDeaths.Melt),
        ["penguin"] = usual with { Rest = MonsterRests.Slide, Manner = Manner.Slides },
        ["woolly-wolf"] = usual with { Attack = MonsterAttacks.Crouch, Charge = MonsterCharges.Leap },
        ["ice-spirit"] = new(Glider, MonsterAttacks.Call, MonsterDeaths.Melt) { Lift = 0.2f },
        ["igloo-crab"] = new(Hopper, MonsterAttacks.Bite, MonsterDeaths.FallApart) { Mass = 3, Rest = MonsterRests.Hide },
        ["yeti"] = elite with { Attack = MonsterAttacks.Crouch, Charge = MonsterCharges.Leap, Rest = MonsterRests.Pant },

        // Everywhere
        ["turret"] = elite with { Attack = MonsterAttacks.Shoot, Dead = MonsterDeaths.FallApart },
        ["training-dummy"] = elite,
    };

    private static readonly MonsterLook boss = elite with { Mass = 30, Dead = MonsterDeaths.BlowUp };

    private static readonly Dictionary<string, MonsterLook> bosses = new()
    {
        ["wax-king"] = boss with { Attack = MonsterAttacks.Call, OtherAttacks = [MonsterAttacks.Throw, MonsterAttacks.Call] },
        ["mole-baron"] = boss with
        {
            Attack = MonsterAttacks.Charge,
            OtherAttacks = [MonsterAttacks.Stamp, MonsterAttacks.Throw],
            Charge = MonsterCharges.Roll,
            Rest = MonsterRests.Dazed,
        },
        ["honey-queen"] = boss with { Gait = Flyer, Attack = MonsterAttacks.Shoot, OtherAttacks = [MonsterAttacks.Throw, MonsterAttacks.Call] },
        ["melting-pot"] = boss with { Attack = MonsterAttacks.Throw, OtherAttacks = [MonsterAttacks.Crouch, MonsterAttacks.Whistle] },
    };

    public static MonsterLook Find(string name) => monsters.GetValueOrDefault(Path.GetFileName(name), usual);

    public static MonsterLook FindBoss(string name) => bosses.GetValueOrDefault(Path.GetFileName(name), boss);
}
