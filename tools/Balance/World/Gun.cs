using static Balance.World.GunSource;
using static Game.Tables.Items.ItemGrade;

namespace Balance.World;

/// <summary>What the player has to do before he finds a gun in his runs.</summary>
internal enum GunSource
{
    Rank,
    Fund,
    Summon,
}

/// <summary>A gun that the hero fires while he stands still. Its template defines what a shot does.</summary>
internal sealed record Gun(int Id, string Sprite, ItemGrade Grade, GunSource From, float Damage, int Rpm, float Range, int Magazine, float ReloadSec)
{
    public static readonly Gun[] All =
    [
        new(2101, "hunting-rifle", C, Rank, 150, 100, 6, 8, 1.4f),
        new(2102, "shotgun", B, Rank, 75, 65, 3, 6, 1.6f),
        new(2103, "minigun", A, Rank, 39, 600, 5, 90, 2.5f),
        new(2104, "owl-rifle", S, Rank, 450, 60, 8, 5, 1.6f),
        new(2105, "star-gazer", SS, Rank, 460, 75, 9, 6, 1.5f),
        new(2106, "revolver", S, Fund, 225, 120, 6, 6, 1.1f),
        new(2107, "pepper-mill", S, Summon, 41, 300, 4, 50, 1.8f),
        new(2108, "drum-gun", SS, Fund, 74, 540, 5, 100, 2.4f),
        new(2109, "lighthouse", SS, Summon, 765, 45, 9, 5, 1.8f),
        new(2201, "stove-pipe", C, Rank, 175, 60, 5, 5, 1.6f),
        new(2202, "hand-cannon", B, Rank, 240, 50, 5, 4, 1.6f),
        new(2203, "rocket-launcher", A, Rank, 315, 45, 7, 4, 1.8f),
        new(2204, "organ-gun", S, Rank, 140, 150, 6, 10, 2.0f),
        new(2205, "cake-cannon", SS, Rank, 535, 45, 6, 4, 1.8f),
        new(2206, "toaster", S, Fund, 175, 60, 5, 6, 1.6f),
        new(2207, "hammer", S, Summon, 375, 75, 1, 6, 1.2f),
        new(2208, "anchor-gun", SS, Fund, 605, 40, 6, 4, 1.8f),
        new(2209, "pipe-gun", SS, Summon, 405, 60, 5, 5, 1.6f),
        new(2301, "plunger-bow", C, Rank, 150, 90, 6, 8, 1.4f),
        new(2302, "bow", B, Rank, 175, 90, 7, 8, 1.4f),
        new(2303, "jaw-bow", A, Rank, 190, 90, 6, 8, 1.4f),
        new(2304, "harp-bow", S, Rank, 120, 80, 6, 8, 1.5f),
        new(2305, "phoenix-bow", SS, Rank, 390, 80, 8, 8, 1.5f),
        new(2306, "banana", S, Fund, 270, 90, 6, 6, 1.2f),
        new(2307, "axe", S, Summon, 345, 70, 5, 5, 1.2f),
        new(2308, "umbrella", SS, Fund, 120, 75, 5, 6, 1.4f),
        new(2309, "swordfish", SS, Summon, 415, 75, 8, 6, 1.5f),
        new(2401, "firefly-jar", C, Rank, 60, 70, 5, 8, 1.5f),
        new(2402, "flame-thrower", B, Rank, 62, 300, 2, 60, 1.8f),
        new(2403, "snow-cannon", A, Rank, 215, 80, 5, 8, 1.5f),
        new(2404, "storm-gun", S, Rank, 170, 120, 5, 12, 1.6f),
        new(2405, "laser", SS, Rank, 100, 300, 7, 50, 1.8f),
        new(2406, "chainsaw", S, Fund, 95, 360, 1, 60, 1.4f),
        new(2407, "drill", S, Summon, 215, 150, 3, 12, 1.3f),
        new(2408, "sword", SS, Fund, 345, 110, 2, 10, 1.2f),
        new(2409, "moon-scythe", SS, Summon, 325, 90, 5, 8, 1.3f),
    ];

    /// <summary>The kind of gun, from its id: 21xx Point, 22xx Area, 23xx Bow, 24xx Etc.</summary>
    public WeaponSubCategory Kind => (WeaponSubCategory)(Id / 100 - 20);
}
