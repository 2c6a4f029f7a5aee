using Game.Fights.Characters.Heroes;

namespace Game.Start.Practice;

/// <summary>What is tried out in the practice room.</summary>
public sealed record PracticeSetup
{
    public int HeroId { get; init; } = 1;

    public int HeroStar { get; init; }

    /// <summary>What the hero does again and again, besides shooting.</summary>
    public Action<APlayer>? Habit { get; init; }

    public int MovingWeapon { get; init; } = 1101;

    public int FixedWeapon { get; init; } = 2101;

    public int ThrowWeapon { get; init; } = 3001;

    /// <summary>Who comes; each wave picks among them.</summary>
    public int[] Monsters { get; init; } = [101, 102, 103, 104, 105];

    /// <summary>How far from the hero, in units.</summary>
    public (float Near, float Far) Distance { get; init; } = (2.5f, 5);

    public int MonstersInWave { get; init; } = 5;

    /// <summary>As hard as this one.</summary>
    public int Dungeon { get; init; } = 1;

    /// <summary>It has grown into its room, and wakes there.</summary>
    public bool HasGiant { get; init; }

    /// <summary>The map, whose walls and pillars alone are used.</summary>
    public string Room { get; init; } = "practice-range";
}
