using static Balance.World.Attack;

namespace Balance.World;

/// <summary>One way in which a boss attacks.</summary>
/// <param name="Attack">how</param>
/// <param name="RestSec">from the last shot to the next attack, and half a second to two more: whatever is left of it when the danger is over is the player's time to shoot</param>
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
internal static class BossFight
{
    /// <summary>From the moment in which a mark shows to the attack: time enough to leave it without a dash.</summary>
    public const float WarningSec = 0.9f;

    private const float Anywhere = 20;

    private static readonly Dictionary<string, Blow[]> all = new()
    {
        // What do you stand behind?
        ["wax-king"] = [new(Shoot, 2) { Shots = 3, PauseSec = 0.8f }, new(Throw, 2), new(Summon, 2)],

        // Can you wait?
        ["mole-baron"] = [new(Ram, 4), new(Map, 2.5f), new(Throw, 2.8f)],

        // Who first?
        ["honey-queen"] = [new(Summon, 1.5f), new(Burst, 3), new(Throw, 2.2f)],

        // In or out?
        ["melting-pot"] = [new(Throw, 3) { Range = Anywhere }, new(Stamp, 3.6f) { Range = Anywhere }, new(Burst, 2.5f) { Range = Anywhere }],

        // Left or right?
        ["giant"] = [new(Breath, 1) { Shots = 15, PauseSec = 0.2f }, new(Fist, 1), new(Quake, 1)],

        // Which gap?
        ["feast/wax-king"] = [new(Shoot, 2) { Shots = 4, PauseSec = 0.9f, Range = Anywhere }, new(Throw, 2) { Range = Anywhere }, new(Summon, 2)],

        // Round which corner?
        ["feast/mole-baron"] = [new(Ram, 7), new(Map, 3), new(Throw, 2.8f)],

        // Where do you want the puddle?
        ["feast/honey-queen"] = [new(Throw, 1.7f), new(Stamp, 3) { Range = 8 }, new(Burst, 2) { Shots = 5, PauseSec = 0.2f }],

        // Can you run a lap?
        ["feast/melting-pot"] = [new(Breath, 2) { Shots = 60, PauseSec = 0.1f, HitPart = 0.35f }, new(Throw, 2.5f) { Range = Anywhere }, new(Burst, 2.5f) { Range = Anywhere }],

        // Can you hear the beat?
        ["feast/giant"] = [new(Breath, 1) { Shots = 15, PauseSec = 0.2f }, new(Fist, 1) { HitPart = 0.5f }, new(Quake, 1)],
    };

    /// <param name="sprite">his drawing</param>
    public static Blow[] Of(string sprite) => all[sprite];
}
