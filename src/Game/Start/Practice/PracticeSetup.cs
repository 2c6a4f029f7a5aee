using Game.Fights.Characters.Heroes;

namespace Game.Start.Practice;

/// <summary>Everything that can be chosen for the practice room.</summary>
public sealed record PracticeSetup
{
    public int HeroId { get; init; } = 1;

    public int HeroStar { get; init; }

    /// <summary>An action that the hero repeats all the time, besides shooting.</summary>
    public Action<APlayer>? Habit { get; init; }

    public int MovingWeapon { get; init; } = 1101;

    public int FixedWeapon { get; init; } = 2101;

    public int ThrowWeapon { get; init; } = 3001;

    /// <summary>The monsters from which each wave picks.</summary>
    public int[] Monsters { get; init; } = [101, 102, 103, 104, 105];

    /// <summary>Monsters that come with each wave, for those that need somebody.</summary>
    public int[] Company { get; init; } = [];

    /// <summary>The distance at which monsters appear, in units from the hero.</summary>
    public (float Near, float Far) Distance { get; init; } = (2.5f, 5);

    public int MonstersInWave { get; init; } = 5;

    /// <summary>The dungeon whose difficulty the monsters have.</summary>
    public int Dungeon { get; init; } = 1;

    /// <summary>Whether the giant is there, a boss that has grown into its room.</summary>
    public bool HasGiant { get; init; }

    /// <summary>The map of the room. Only its walls and pillars are used.</summary>
    public string Room { get; init; } = "practice-range";
}
