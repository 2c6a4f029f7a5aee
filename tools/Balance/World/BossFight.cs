using static Balance.World.Attack;

namespace Balance.World;

/// <param name="Attack">the kind of attack</param>
/// <param name="RestSec">the pause from the last shot to the next attack, with half a second to a second added; the player can shoot in the
/// part of it that is left after the danger</param>
internal sealed record Blow(Attack Attack, float RestSec)
{
    public int Shots { get; init; } = 1;

    /// <summary>The pause between two shots.</summary>
    public float PauseSec { get; init; } = 1;

    /// <summary>The damage relative to the boss's plain hit; 0 for the usual damage of this attack.</summary>
    public float HitPart { get; init; }

    /// <summary>The range of the attack; 0 for the usual one.</summary>
    public float Range { get; init; }
}

/// <summary>
/// The attacks of a boss. Each boss has one idea that the player has to find an answer to. The first attack introduces it, the second
/// varies it, and the third is added when the boss is enraged. `src/Game/Fights/Weapons/Arsenal/BossArsenal.cs` defines the shots.
/// </summary>
/// <param name="Blows">in the order of the boss's weapons</param>
internal sealed record BossFight(params Blow[] Blows)
{
    /// <summary>The time from a mark on the floor to the attack, long enough to leave it without a dash.</summary>
    public const float WarningSec = 0.9f;

    private const float Anywhere = 20;

    private static readonly Dictionary<string, BossFight> all = new()
    {
        // Idea: take cover.
        ["wax-king"] = new(new(Shoot, 1.8f) { Shots = 4, PauseSec = 0.7f }, new(Throw, 1.8f) { Shots = 2, PauseSec = 0.7f }, new(Summon, 2)) { Health = 1.1f, Hit = 1.3f },

        // Idea: wait for the right moment.
        ["mole-baron"] = new(new(Ram, 4), new(Map, 2.5f) { HitPart = 1.3f }, new(Throw, 2.8f) { HitPart = 0.9f }) { Health = 2.1f, Hit = 1.6f },

        // Idea: choose whom to shoot first.
        ["honey-queen"] = new(new(Summon, 1.5f), new(Burst, 3) { HitPart = 0.6f }, new(Throw, 2.2f)) { Health = 1.4f, Hit = 1.1f },

        // Idea: choose between staying close and keeping away.
        ["melting-pot"] = new(new(Throw, 3) { Range = Anywhere }, new(Stamp, 3.6f) { Range = Anywhere }, new(Burst, 2.5f) { Shots = 32, PauseSec = 0.08f, Range = Anywhere }) { Health = 2.4f, Hit = 1.5f },

        // Idea: choose the side to run to.
        ["giant"] = new(new(Breath, 1) { Shots = 15, PauseSec = 0.2f, HitPart = 0.26f }, new(Fist, 1), new(Quake, 1)) { Health = 1.55f, Hit = 1.6f },

        // Idea: find the gap between the shots.
        ["feast/wax-king"] = new(new(Shoot, 2) { Shots = 4, PauseSec = 0.9f, Range = Anywhere, HitPart = 1.2f }, new(Throw, 1.2f) { Range = Anywhere, HitPart = 0.75f }, new(Summon, 2)) { Health = 1.7f, Hit = 3.8f },

        // Idea: run around the right corner.
        ["feast/mole-baron"] = new(new(Ram, 5.5f) { HitPart = 0.6f }, new(Map, 2.5f) { HitPart = 0.8f, Shots = 7, PauseSec = 0.45f, Range = Anywhere }, new(Throw, 2.2f)) { Health = 2.6f, Hit = 1.7f },

        // Idea: decide where the puddles are left.
        ["feast/honey-queen"] = new(new(Throw, 1.7f) { HitPart = 1.4f }, new(Stamp, 3) { Range = 8, HitPart = 1.8f }, new(Burst, 2) { Shots = 5, PauseSec = 0.2f, HitPart = 0.8f }) { Health = 2.6f, Hit = 0.9f },

        // Idea: run a full circle.
        ["feast/melting-pot"] = new(new(Breath, 2) { Shots = 60, PauseSec = 0.1f, HitPart = 0.55f }, new(Throw, 2.5f) { Range = Anywhere, HitPart = 1.2f }, new(Burst, 2.5f) { Shots = 3, PauseSec = 1, Range = Anywhere, HitPart = 1.2f }) { Health = 2.8f, Hit = 1.6f },

        // Idea: move to a rhythm.
        ["feast/giant"] = new(new(Breath, 1) { Shots = 4, PauseSec = 1.3f, HitPart = 0.8f }, new(Fist, 1) { HitPart = 1 }, new(Quake, 1) { HitPart = 0.35f }) { Health = 1.5f, Hit = 1.6f },
    };

    /// <summary>The health relative to the monster's own, which makes the fight longer. Only for a boss that fights alone.</summary>
    public float Health { get; init; } = 1;

    /// <summary>The damage relative to the monster's own. Only for a boss that fights alone.</summary>
    public float Hit { get; init; } = 1;

    /// <param name="sprite">the name of the boss's sprite</param>
    public static BossFight Of(string sprite) => all[sprite];
}
