using Engine.Animation;
using Game.Fights.Characters.Figures;
using static Game.Fights.Characters.Figures.MonsterMotions;

namespace Game.Fights.Characters.Monsters;

/// <summary>How one kind of monster moves and behaves. How it fights depends on its weapon.</summary>
/// <param name="Gait">how it stands and walks</param>
/// <param name="Attack">how it announces an attack</param>
/// <param name="Dead">how it dies</param>
internal sealed record MonsterLook(Gait Gait, Clip Attack, Clip Dead)
{
    /// <summary>How high the monster flies; a flying monster crosses holes.</summary>
    public float Lift { get; init; }

    /// <summary>Whether the monster goes through walls.</summary>
    public bool IsGhost { get; init; }

    public float Mass { get; init; } = 1;

    public Manner Manner { get; init; }

    /// <summary>How the monster looks while it runs at the hero, if that is its attack.</summary>
    public Clip? Charge { get; init; }

    /// <summary>How the monster looks while it follows the hero high in the air or below the ground.</summary>
    public Clip? Hunt { get; init; }

    public Clip? Rest { get; init; }

    /// <summary>How many degrees a second the monster turns its shield; 0 for monsters without one.</summary>
    public float ShieldTurn { get; init; }

    /// <summary>
    /// What the monster is made of, and so what flies off it when it is hit: "bone", "iron", "jelly" and so on. Each has a sprite,
    /// such as "fx/bit-bone".
    /// </summary>
    public string Stuff { get; init; } = "fur";

    /// <summary>How a boss announces the attacks of its second and third weapon.</summary>
    public Clip[] OtherAttacks { get; init; } = [];

    /// <summary>How a boss appears.</summary>
    public Clip? Arrival { get; init; }

    /// <summary>How a boss recovers from an attack that leaves it open.</summary>
    public Clip? Open { get; init; }

    /// <summary>How often a boss uses each of its weapons before the order is shuffled again.</summary>
    public (int First, int Second, int Last) Habits { get; init; } = (2, 1, 1);

    public Moves GetMoves() => new(Gait, [Attack, .. OtherAttacks], Dead, Charge, Rest, Arrival, Open, Hunt);
}

/// <summary>
/// The looks of all monsters, by the names of their drawings. No two behave alike. Those of the second world, in the folder "feast", move
/// like the one of the same name in the first, unless they have gestures of their own.
/// </summary>
internal static class MonsterLooks
{
    private const float Rooted = 10000;   // the mass of monsters that no shot can move

    private static readonly MonsterLook usual = new(Walker, MonsterAttacks.Shoot, MonsterDeaths.Tumble);
    private static readonly MonsterLook flyer = new(Flyer, MonsterAttacks.Shoot, MonsterDeaths.SpinDown) { Lift = 0.35f };
    private static readonly MonsterLook elite = new(Heavy, MonsterAttacks.Stamp, MonsterDeaths.Topple) { Mass = 6 };

    private static readonly Dictionary<string, MonsterLook> monsters = new()
    {
        // Monsters of the area Candle Crypts
        ["skeleton"] = usual with { Dead = MonsterDeaths.FallApart, Stuff = "bone" },
        ["bone-hound"] = usual with { Attack = MonsterAttacks.Charge, Charge = MonsterCharges.Gallop, Rest = MonsterRests.Pant, Dead = MonsterDeaths.FallApart, Stuff = "bone" },
        ["ghost"] = new(Glider, MonsterAttacks.Bite, MonsterDeaths.FlutterAway) { Lift = 0.2f, IsGhost = true, Stuff = "jelly" },
        ["cat-mummy"] = usual with { Attack = MonsterAttacks.Throw, Stuff = "fur" },
        ["grave-guard"] = usual with { Attack = MonsterAttacks.Slash, Mass = 2, ShieldTurn = 25, Rest = MonsterRests.Pant, Dead = MonsterDeaths.Topple, Stuff = "iron" },
        ["coffin"] = elite with { Attack = MonsterAttacks.Call, Dead = MonsterDeaths.FallApart, Stuff = "wood" },
        ["flea"] = new(Hopper, MonsterAttacks.Crouch, MonsterDeaths.OnItsBack) { Charge = MonsterCharges.Somersault, Rest = MonsterRests.Pant, Stuff = "shell" },
        ["sock"] = new(Hopper, MonsterAttacks.Spit, MonsterDeaths.FlutterAway) { Manner = Manner.PlaysCatch, Stuff = "fur" },
        ["nurse"] = usual with { Attack = MonsterAttacks.Throw, Manner = Manner.Nurses, Stuff = "fur" },
        ["riser"] = new(Planted, MonsterAttacks.Alarm, MonsterDeaths.FallApart) { Hunt = MonsterCharges.Burrow, Rest = MonsterRests.Yawn, Mass = 2, Stuff = "bone" },

        // Monsters of the area Grumble Mine
        ["goblin"] = usual with { Rest = MonsterRests.TeaBreak },
        ["rat"] = usual with { Attack = MonsterAttacks.Bite, Dead = MonsterDeaths.OnItsBack },
        ["goblin-bomber"] = usual with { Attack = MonsterAttacks.Throw },
        ["bat"] = flyer with { Attack = MonsterAttacks.Bite, Manner = Manner.Visits },
        ["powder-keg"] = usual with { Attack = MonsterAttacks.Swell, Dead = MonsterDeaths.Burst, Stuff = "wood" },
        ["cart-troll"] = elite with { Attack = MonsterAttacks.Charge, Charge = MonsterCharges.Roll, Rest = MonsterRests.Pant, Stuff = "wood" },

        // Monsters of the area Honey Hollow
        ["toadstool"] = usual with { Attack = MonsterAttacks.Throw, Dead = MonsterDeaths.Splat, Stuff = "jelly" },
        ["slime"] = new(Hopper, MonsterAttacks.Crouch, MonsterDeaths.Splat) { Charge = MonsterCharges.Hops, Stuff = "jelly" },
        ["beetle"] = new(Flyer, MonsterAttacks.Charge, MonsterDeaths.OnItsBack) { Lift = 0.1f, Mass = 2, Charge = MonsterCharges.Dive, Rest = MonsterRests.Dazed, Stuff = "shell" },
        ["wasp"] = flyer with { Manner = Manner.Circles, Stuff = "shell" },
        ["puffball"] = new(Hopper, MonsterAttacks.Swell, MonsterDeaths.Burst) { Stuff = "jelly" },
        ["mantis"] = elite with { Attack = MonsterAttacks.TwoSlashes, Rest = MonsterRests.Bow, Stuff = "shell" },

        // Monsters of the area Cinder Works
        ["imp"] = usual with { Attack = MonsterAttacks.Throw, Dead = MonsterDeaths.BurnOut, Stuff = "ember" },
        ["kettle"] = new(Hopper, MonsterAttacks.Whistle, MonsterDeaths.TakeOff) { Rest = MonsterRests.Pant, Stuff = "iron" },
        ["bear-trap"] = new(Sitter, MonsterAttacks.Crouch, MonsterDeaths.FallApart) { Charge = MonsterCharges.Leap, Manner = Manner.Lurks, Stuff = "iron" },
        ["tin-guard"] = usual with { Attack = MonsterAttacks.Slash, Mass = 2, ShieldTurn = 25, Rest = MonsterRests.RunDown, Dead = MonsterDeaths.FallApart, Stuff = "iron" },
        ["lantern-moth"] = flyer with { Attack = MonsterAttacks.Swell, Stuff = "shell" },
        ["golem"] = elite with { Dead = MonsterDeaths.FallApart, Stuff = "iron" },

        // Monsters of the area Frosty Heights
        ["snowman"] = new(Hopper, MonsterAttacks.Throw, MonsterDeaths.Melt) { Stuff = "ice" },
        ["penguin"] = usual with { Rest = MonsterRests.Slide, Manner = Manner.Slides },
        ["woolly-wolf"] = usual with { Attack = MonsterAttacks.Crouch, Charge = MonsterCharges.Leap },
        ["ice-spirit"] = new(Glider, MonsterAttacks.Call, MonsterDeaths.Melt) { Lift = 0.2f, Stuff = "ice" },
        ["igloo-crab"] = new(Hopper, MonsterAttacks.Bite, MonsterDeaths.FallApart) { Mass = 3, Rest = MonsterRests.Hide, Stuff = "ice" },
        ["yeti"] = elite with { Attack = MonsterAttacks.Crouch, Charge = MonsterCharges.Leap, Rest = MonsterRests.Pant },

        // Monsters that appear in all areas
        ["turret"] = elite with { Attack = MonsterAttacks.Shoot, Mass = Rooted, Dead = MonsterDeaths.FallApart, Stuff = "iron" },
        ["training-dummy"] = elite with { Mass = Rooted, Stuff = "wood" },
    };

    private static readonly MonsterLook boss = elite with { Mass = 30 };

    // The first word is what a boss is made of. Pieces of it fly about when the boss appears and when it dies.
    private static readonly Dictionary<string, Func<MonsterLook>> bosses = new()
    {
        ["wax-king"] = static () => Boss("wax", MonsterArrivals.Drop, BossEnds.BurnDown, MonsterAttacks.Call, MonsterAttacks.Throw, MonsterAttacks.Call) with { Open = BossRests.NoLight },
        ["mole-baron"] = static () => Boss("soil", MonsterArrivals.Dig, BossEnds.DigAway, MonsterAttacks.Charge, MonsterAttacks.Stamp, MonsterAttacks.Throw) with
        {
            Charge = MonsterCharges.Roll,
            Open = BossRests.Dazed,
        },
        ["honey-queen"] = static () => Boss("honey", MonsterArrivals.Swoop, BossEnds.Deflate, MonsterAttacks.Call, MonsterAttacks.Shoot, MonsterAttacks.Throw) with
        {
            Gait = Flyer,
            Lift = 0.3f,
            Manner = Manner.Circles,
            Habits = (1, 1, 1),
        },
        ["melting-pot"] = static () => Boss("ember", MonsterArrivals.Bounce, BossEnds.BoilOver, MonsterAttacks.Throw, MonsterAttacks.Crouch, MonsterAttacks.Whistle) with
        {
            Manner = Manner.Returns,
            Open = BossRests.LetsOffSteam,
        },

        // Bosses of the second world
        ["feast/wax-king"] = static () => Boss("cream", MonsterArrivals.Drop, BossEnds.SlipApart, MonsterAttacks.Stamp, MonsterAttacks.Throw, MonsterAttacks.Call) with
        {
            Manner = Manner.Returns,
            Open = BossRests.Bow,
        },
        ["feast/mole-baron"] = static () => Boss("cheese", MonsterArrivals.Dig, BossEnds.RollAway, MonsterAttacks.Charge, MonsterAttacks.Stamp, MonsterAttacks.Throw) with
        {
            Charge = MonsterCharges.Roll,
            Open = BossRests.OnHisSide,
        },
        ["feast/honey-queen"] = static () => Boss("honey", MonsterArrivals.Swoop, BossEnds.WaveGoodbye, MonsterAttacks.Throw, MonsterAttacks.Crouch, MonsterAttacks.Shoot) with
        {
            Gait = Flyer,
            Lift = 0.3f,
            Open = BossRests.Stuck,
        },
        ["feast/melting-pot"] = static () => Boss("yolk", MonsterArrivals.Bounce, BossEnds.Flip, MonsterAttacks.Whistle, MonsterAttacks.Throw, MonsterAttacks.Whistle) with
        {
            Manner = Manner.Returns,
            Open = BossRests.Flipped,
        },
    };

    // The monsters of the second world whose attack asks for other gestures than that of their relative in the first.
    private static readonly Dictionary<string, Func<MonsterLook, MonsterLook>> gestures = new()
    {
        ["ghost"] = static look => look with { Attack = MonsterAttacks.Stamp },   // a tea bag that dips itself
        ["grave-guard"] = static look => look with { Attack = MonsterAttacks.TwoSlashes },
        ["rat"] = static look => look with { Attack = MonsterAttacks.SixBites },
        ["bat"] = static look => look with { Rest = MonsterRests.FaceDown },
        ["slime"] = static look => look with { Charge = MonsterCharges.Leap },
        ["woolly-wolf"] = static look => look with { Manner = Manner.Pops },
        ["tin-guard"] = static look => look with { Attack = MonsterAttacks.Shake },
        ["igloo-crab"] = static look => look with { Attack = MonsterAttacks.LiftLid },
    };

    // What the monsters of the second world are made of, where it differs from the first.
    private static readonly Dictionary<string, string> feast = new()
    {
        ["skeleton"] = "crumb",
        ["bone-hound"] = "crumb",
        ["cat-mummy"] = "crumb",
        ["grave-guard"] = "shell",
        ["coffin"] = "crumb",
        ["flea"] = "crumb",
        ["sock"] = "jelly",
        ["nurse"] = "shell",
        ["riser"] = "crumb",
        ["goblin"] = "jelly",
        ["rat"] = "crumb",
        ["goblin-bomber"] = "jelly",
        ["bat"] = "jelly",
        ["powder-keg"] = "ice",
        ["cart-troll"] = "crumb",
        ["beetle"] = "crumb",
        ["wasp"] = "jelly",
        ["puffball"] = "crumb",
        ["mantis"] = "iron",
        ["bear-trap"] = "crumb",
        ["tin-guard"] = "ice",
        ["lantern-moth"] = "jelly",
        ["golem"] = "crumb",
        ["snowman"] = "jelly",
        ["penguin"] = "jelly",
        ["woolly-wolf"] = "crumb",
        ["igloo-crab"] = "iron",
        ["yeti"] = "wood",
    };

    public static MonsterLook Find(string name)
    {
        var file = Path.GetFileName(name);
        var look = monsters.GetValueOrDefault(file, usual);
        if (name == file)
            return look;
        look = look with { Stuff = feast.GetValueOrDefault(file, look.Stuff) };
        return gestures.TryGetValue(file, out var change) ? change(look) : look;
    }

    /// <param name="name">the drawing below "boss/"</param>
    public static MonsterLook FindBoss(string name) => bosses.TryGetValue(name, out var make) ? make() : boss;

    private static MonsterLook Boss(string stuff, Func<string, Clip> arrival, Func<string, Clip> end, params Clip[] attacks) => boss with
    {
        Stuff = stuff,
        Arrival = arrival(stuff),
        Dead = end(stuff),
        Attack = attacks[0],
        OtherAttacks = attacks[1..],
    };
}
