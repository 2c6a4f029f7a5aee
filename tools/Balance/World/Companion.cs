using static Game.Tables.Items.ItemGrade;
using static Game.Tables.Stats.StatsSecondaryType;

namespace Balance.World;

/// <summary>A companion: a gun that fires while the hero walks. There are five families with one gun of each grade.</summary>
internal sealed record Companion(int Id, string Sprite, ItemGrade Grade, float Damage, int Rpm, float Range, int Magazine, float ReloadSec)
{
    public static readonly Companion[] All =
    [
        new(1101, "cork-gun", C, 45, 120, 4, 10, 1),
        new(1102, "pistol", B, 50, 130, 4, 10, 1),
        new(1103, "spark-pistol", A, 60, 130, 4, 10, 1),
        new(1104, "dragon-flintlock", S, 75, 130, 4, 10, 1),
        new(1105, "comet-pistol", SS, 85, 140, 5, 12, 1),
        new(1111, "nail-gun", C, 18, 300, 3, 30, 1.2f),
        new(1112, "machine-pistol", B, 15, 420, 3, 40, 1.2f),
        new(1113, "typewriter", A, 18, 420, 4, 45, 1.2f),
        new(1114, "squeezebox", S, 16, 300, 4, 40, 1.2f),
        new(1115, "hydra-gun", SS, 13, 300, 4, 45, 1.2f),
        new(1121, "blunderbuss", C, 31, 50, 3, 4, 1.3f),
        new(1122, "lever-rifle", B, 90, 70, 5, 6, 1.2f),
        new(1123, "rifle", A, 95, 80, 5, 8, 1.2f),
        new(1124, "cobra-rifle", S, 120, 80, 5, 8, 1.2f),
        new(1125, "unicorn-rifle", SS, 150, 80, 6, 8, 1.2f),
        new(1131, "crossbow", C, 70, 80, 4, 6, 1.1f),
        new(1132, "bicycle-crossbow", B, 65, 100, 4, 8, 1.1f),
        new(1133, "bat-crossbow", A, 85, 90, 4, 8, 1.1f),
        new(1134, "swan-crossbow", S, 105, 90, 5, 8, 1.1f),
        new(1135, "dragonfly-crossbow", SS, 120, 100, 5, 10, 1.1f),
        new(1141, "water-pistol", C, 30, 180, 3, 20, 1),
        new(1142, "hair-dryer", B, 21, 300, 1, 40, 1.2f),
        new(1143, "bubble-gun", A, 65, 120, 3, 14, 1),
        new(1144, "scorpion", S, 120, 80, 4, 8, 1.1f),
        new(1145, "genie-lamp", SS, 50, 80, 5, 9, 1.1f),
    ];

    // These only make play more comfortable; strength comes from levels and stars.
    private static readonly Talent[] traits = [(MoveSpeed, 0.03), (ReloadCooldown, 0.1), (FeverCumulate, 0.15), (StatsSecondaryType.Range, 0.1), (HeadShotChance, 0.2)];

    /// <summary>What the companion gives its owner from the start: one trait for each grade above C. Each family begins with another one.</summary>
    public IEnumerable<Talent> Traits => Enumerable.Range((Id - 1101) / 10, Grade.Pick(0, 1, 2, 3, 4)).Select(i => traits[i % traits.Length]);

    /// <summary>The companion of grade C in the same family.</summary>
    public int First => Id / 10 * 10 + 1;
}
