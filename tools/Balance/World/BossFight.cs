using static Balance.World.Attack;

namespace Balance.World;

/// <summary>One way in which a boss attacks.</summary>
/// <param name="Attack">how</param>
/// <param name="RestSec">from the last shot to the next attack, and half a second to one more: whatever is left of it when the danger is over is the player's time to shoot</param>
internal sealed record Blow(Attack Attack, float RestSec)
{
    /// <summary>In one attack.</summary>
    public int Shots { get; init; } = 1;

    /// <summary>Between two shots.</summary>
    public float PauseSec { get; init; } = 1;

    /// <summary>Against his plain hit; 0 for what is usual with this attack.</summary>
    public float HitPart { get; init; }

    /// <summary>How near he must be; 0 for what is usual with this attack.</summary>
    public float Range { get; init; }
}

/// <summary>
/// Every boss asks the player one question, and his first attack asks it. The second gives it a twist, and the third joins in when
/// he has lost his temper. `src/Game/Fights/Weapons/Arsenal/BossArsenal.cs` says what flies.
/// </summary>
/// <param name="Blows">in the order of his weapons</param>
internal sealed record BossFight(params Blow[] Blows)
{
    /// <summary>From the moment in which a mark shows to the attack: time enough to leave it without a dash.</summary>
    public const float WarningSec = 0.9f;

    private const float Anywhere = 20;

    private static readonly Dictionary<string, BossFight> all = new()
    {
        // What do you stand behind?
        ["wax-king"] = new(new(Shoot, 1.8f) { Shots = 4, PauseSec = 0.7f }, new(Throw, 1.8f) { Shots = 2, PauseSec = 0.7f }, new(Summon, 2)) { Health = 1.1f, Hit = 1.3f },

        // Can you wait?
        ["mole-baron"] = new(new(Ram, 4), new(Map, 2.5f) { HitPart = 1.3f }, new(Throw, 2.8f) { HitPart = 0.9f }) { Health = 2.1f, Hit = 1.6f },

        // Who first?
        ["honey-queen"] = new(new(Summon, 1.5f), new(Burst, 3) { HitPart = 0.6f }, new(Throw, 2.2f)) { Health = 1.4f, Hit = 1.05f },

        // In or out?
        ["melting-pot"] = new(new(Throw, 3) { Range = Anywhere }, new(Stamp, 3.6f) { Range = Anywhere }, new(Burst, 2.5f) { Shots = 32, PauseSec = 0.08f, Range = Anywhere }) { Health = 2.4f, Hit = 1.45f },

        // Left or right?
        ["giant"] = new(new(Breath, 1) { Shots = 15, PauseSec = 0.2f, HitPart = 0.26f }, new(Fist, 1), new(Quake, 1)) { Health = 1.55f, Hit = 1.35f },

        // Which gap?
        ["feast/wax-king"] = new(new(Shoot, 2) { Shots = 4, PauseSec = 0.9f, Range = Anywhere, HitPart = 1.2f }, new(Throw, 1.2f) { Range = Anywhere, HitPart = 0.75f }, new(Summon, 2)) { Health = 1.7f, Hit = 3.7f },

        // Round which corner?
        ["feast/mole-baron"] = new(new(Ram, 5.5f) { HitPart = 0.6f }, new(Map, 2.5f) { HitPart = 0.8f, Shots = 7, PauseSec = 0.45f, Range = Anywhere }, new(Throw, 2.2f)) { Health = 2.6f, Hit = 1.4f },

        // Where do you want the puddle?
        ["feast/honey-queen"] = new(new(Throw, 1.7f) { HitPart = 1.4f }, new(Stamp, 3) { Range = 8, HitPart = 1.8f }, new(Burst, 2) { Shots = 5, PauseSec = 0.2f, HitPart = 0.8f }) { Health = 2.6f, Hit = 0.85f },

        // Can you run a lap?
        ["feast/melting-pot"] = new(new(Breath, 2) { Shots = 60, PauseSec = 0.1f, HitPart = 0.55f }, new(Throw, 2.5f) { Range = Anywhere, HitPart = 0.85f }, new(Burst, 2.5f) { Shots = 3, PauseSec = 1, Range = Anywhere }) { Health = 2.8f, Hit = 1.25f },

        // Can you hear the beat?
        ["feast/giant"] = new(new(Breath, 1) { Shots = 4, PauseSec = 1.3f, HitPart = 0.8f }, new(Fist, 1) { HitPart = 0.8f }, new(Quake, 1) { HitPart = 0.4f }) { Health = 1.5f, Hit = 1.55f },
    };

    /// <summary>Against what the monster has anyway: makes the fight longer, when he is alone.</summary>
    public float Health { get; init; } = 1;

    /// <summary>Against the monster's plain hit: what a mistake costs, when he is alone.</summary>
    public float Hit { get; init; } = 1;

    /// <param name="sprite">his drawing</param>
    public static BossFight Of(string sprite) => all[sprite];
}
