using static Game.Tables.Items.ItemGrade;

namespace Balance.World;

/// <summary>Grenades, the weapons of a fever, and the gun below the helicopter.</summary>
internal sealed record SpecialGun(int Id, string Sprite, ItemGrade Grade, float Damage, int Rpm, float Range, int Magazine)
{
    private const int Bomb = 3002;

    public static readonly SpecialGun[] Grenades =
    [
        new(3001, "grenade", C, 600, 60, 5, 3),
        new(3002, "bomb", C, 400, 60, 5, 1),
        new(3003, "dagger", C, 450, 120, 6, 5),
        new(3004, "fire-bottle", B, 250, 60, 5, 3),
        new(3005, "saw-blade", B, 400, 60, 6, 3),
        new(3006, "bee-hive", A, 200, 60, 5, 3),
        new(3007, "dynamite", A, 1000, 40, 5, 2),
        new(3008, "pineapple", A, 350, 60, 5, 3),
        new(3009, "snow-grenade", B, 400, 60, 5, 3),
        new(3010, "puffer-fish", S, 500, 60, 5, 3),
    ];

    /// <summary>
    /// The grenades that are found and sold in an area; rarer ones come in later areas. Bombs are left out, because only a perfect reload gives them.
    /// </summary>
    public static IEnumerable<SpecialGun> GrenadesOf(int area) =>
        Grenades.Where(gun => gun.Id != Bomb && area >= gun.Grade.Pick(1, 2, 3, 5, 7));

    /// <summary>The weapons of a fever, one for each job in the order of <see cref="HeroJob"/>. They need no reload.</summary>
    public static readonly SpecialGun[] Fever =
    [
        new(4001, "volcano-cannon", SS, 130, 120, 6, 1000),
        new(4002, "black-hole-gun", SS, 70, 240, 6, 1000),
        new(4003, "doom-teddy", SS, 110, 160, 7, 1000),
        new(4004, "kraken-cannon", SS, 120, 140, 3, 1000),
        new(4005, "extinction-cannon", SS, 210, 80, 9, 1000),
    ];

    public static readonly SpecialGun[] Helicopter =
    [
        new(4101, "copter-gun", SS, 60, 400, 6, 60),
        new(4102, "copter-fireworks", SS, 350, 80, 8, 8),
        new(4103, "copter-woodpecker", SS, 90, 360, 6, 50),
        new(4104, "copter-disco-laser", SS, 150, 240, 8, 40),
        new(4105, "copter-screamer", SS, 200, 150, 5, 30),
    ];
}
