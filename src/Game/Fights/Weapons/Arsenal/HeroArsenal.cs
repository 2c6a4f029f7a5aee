using static Game.Fights.Weapons.Arsenal.HeroPlans;

namespace Game.Fights.Weapons.Arsenal;

/// <summary>The weapons of the hero, by the names of their pictures. A new weapon needs a picture, its rows in the tables and a line here.</summary>
public static class HeroArsenal
{
    private static readonly WeaponPlan plain = Ray(1);

    private static readonly Dictionary<string, WeaponPlan> plans = new()
    {
        // Guns that shoot straight
        ["shotgun"] = Pellets(5, 30),
        ["minigun"] = Ray(1, kick: 0.02f) with { SpinUpSec = 1.2f },
        ["owl-rifle"] = Ray(3, width: 0.09f, kick: 0.12f),
        ["star-gazer"] = Ray(5, width: 0.12f, kick: 0.1f, color: "#d9bcff"),
        ["revolver"] = Ray(1, width: 0.07f, kick: 0.1f),
        ["pepper-mill"] = Pellets(3, 12, kick: 0.03f),
        ["drum-gun"] = Ray(1, kick: 0.02f),
        ["lighthouse"] = Ray(8, width: 0.4f, kick: 0.15f, color: "#fffbd6"),

        // Guns that explode
        ["stove-pipe"] = Shell(1, ShotLook.Cannonball),
        ["hand-cannon"] = Shell(1.2f, ShotLook.Cannonball),
        ["rocket-launcher"] = Shell(1.5f, ShotLook.Fiery("fx/rocket")),
        ["organ-gun"] = Shell(0.8f, new ShotLook("fx/note", IsUpright: true), scatter: 0.5f),
        ["cake-cannon"] = Shower(1.5f, pieces: 6, new ShotLook("fx/cake", Spins: true)),
        ["toaster"] = Lob(1, new ShotLook("fx/toast", Spins: true), Fire(2), count: 2),
        ["hammer"] = Slam(2.4f),
        ["anchor-gun"] = Lob(2, new ShotLook("fx/anchor"), force: 5),
        ["pipe-gun"] = Shell(1, new ShotLook("fx/poison-1", 0.7f), Poison(3)),

        // Bows
        ["plunger-bow"] = Sticky(new ShotLook("fx/plunger")),
        ["bow"] = Ball(2, 7, ShotLook.Arrow),
        ["jaw-bow"] = Bounce(3, 6, ShotLook.Arrow),
        ["harp-bow"] = Ball(1, 6, ShotLook.Arrow, split: 3, degrees: 20),
        ["phoenix-bow"] = Homing(1, 0.7f, ShotLook.Fiery("fx/arrow", 1.3f), Fire(2), "Effect/Small_Explosion"),
        ["banana"] = Bounce(4, 6, Held("banana", 0.7f)),
        ["axe"] = Bounce(3, 5, Held("axe", 0.9f)),
        ["umbrella"] = Ball(1, 5, new ShotLook("fx/needle"), split: 8, degrees: 60),
        ["swordfish"] = Ball(6, 8, new ShotLook("weapon/swordfish", 0.6f), radius: 0.25f),

        // Guns with unusual shots
        ["firefly-jar"] = Homing(3, 0.4f, new ShotLook("fx/firefly", Trail: 0.1f, TrailColor: Color.Parse("#d2f7a088"))),
        ["flame-thrower"] = Flame(3, "fx/fire-"),
        ["snow-cannon"] = Ball(3, 5, new ShotLook("fx/snowball"), radius: 0.2f, force: 4),
        ["storm-gun"] = Chain(4),
        ["laser"] = Beam(9),
        ["chainsaw"] = Arc(2.2f, "fx/sparks-3", force: -0.5f, kick: 0.03f),
        ["drill"] = Charge(1.2f),
        ["sword"] = Arc(3),
        ["moon-scythe"] = Ball(5, 5, new ShotLook("fx/slash", 1.2f), radius: 0.5f, force: 2),

        // Companions: small guns that the hero fires while he walks
        ["cork-gun"] = Ray(1, kick: 0.03f),
        ["pistol"] = Ray(1, kick: 0.03f),
        ["spark-pistol"] = Chain(2),
        ["dragon-flintlock"] = Ray(2, color: "#ff9a3d", pool: Fire(1)),
        ["comet-pistol"] = Ray(4, width: 0.1f, color: "#6fe9f2"),
        ["nail-gun"] = Ray(1, kick: 0.02f),
        ["machine-pistol"] = Ray(1, kick: 0.015f),
        ["typewriter"] = Ray(1, kick: 0.015f),
        ["squeezebox"] = Pellets(2, 10, kick: 0.02f),
        ["hydra-gun"] = Pellets(3, 20, kick: 0.02f),
        ["blunderbuss"] = Pellets(5, 40, kick: 0.1f),
        ["rifle"] = Ray(2),
        ["cobra-rifle"] = Ray(2, color: "#95d84a", pool: Poison(2)),
        ["unicorn-rifle"] = Ray(5, new RayLook(0.2f, Sprite: "fx/rainbow")),
        ["crossbow"] = Ball(2, 4, ShotLook.Arrow),
        ["bicycle-crossbow"] = Ball(2, 4, ShotLook.Arrow),
        ["bat-crossbow"] = Homing(1, 0.5f, ShotLook.Arrow),
        ["swan-crossbow"] = Ball(3, 5, ShotLook.Arrow),
        ["dragonfly-crossbow"] = Homing(1, 0.7f, ShotLook.Arrow),
        ["water-pistol"] = Ball(1, 3, new ShotLook("fx/splash-1", 0.6f), force: 3),
        ["hair-dryer"] = Flame(2, "fx/dust-"),
        ["bubble-gun"] = Homing(1, 0.6f, new ShotLook("fx/shield", 0.3f), blast: "Effect/Water_Blast"),
        ["scorpion"] = Lob(0.8f, new ShotLook("fx/poison-1", 0.7f), Poison(2), blast: "Effect/Poison_Blast"),
        ["genie-lamp"] = Homing(3, 0.4f, new ShotLook("fx/wish")),

        // Grenades
        ["grenade"] = Grenade(1.5f, "grenade"),
        ["bomb"] = Grenade(1.2f, "bomb"),
        ["dagger"] = Knife(3, "dagger"),
        ["fire-bottle"] = Grenade(1, "fire-bottle", Fire(3)),
        ["saw-blade"] = Disc(6, "saw-blade"),
        ["bee-hive"] = Grenade(1.5f, "bee-hive", "Pool/bees/4"),
        ["dynamite"] = Fuse(2.2f, seconds: 1.5f, "dynamite"),
        ["pineapple"] = GrenadeShower(1, pieces: 6, "pineapple"),
        ["snow-grenade"] = Grenade(2, "snow-grenade", blast: "Effect/Ice_Blast", force: 6),
        ["puffer-fish"] = GrenadeShower(1.5f, pieces: 8, "puffer-fish"),

        // Fever weapons, which fire by themselves during a hero's fever
        ["volcano-cannon"] = Lob(1.5f, ShotLook.Fiery("fx/lava-drop", 1.5f), Fire(2), blast: "Effect/Eruption"),
        ["black-hole-gun"] = Ball(9, 6, new ShotLook("fx/black-hole", 0.9f, Whirl: 1.4f), radius: 0.4f, force: -3, hit: "Effect/Hole"),
        ["doom-teddy"] = Homing(1, 1.2f, new ShotLook("fx/teddy", Trail: 0.2f, TrailColor: Color.Parse("#ffb3dd88"), IsUpright: true), blast: "Effect/Teddy_Blast"),
        ["kraken-cannon"] = Ring(4, "Effect/Tentacles"),
        ["extinction-cannon"] = Ray(9, new RayLook(1.7f, Sprite: "fx/lane-middle", LaneSec: 0.5f, LanePath: "Effect/Lane"), kick: 0.2f, blast: new Blast(1)) with
        {
            Muzzle = "Effect/Muzzle_Lane",
        },

        // Weapons of the helicopter
        ["copter-fireworks"] = Shell(1.5f, ShotLook.Fiery("fx/rocket")),
        ["copter-woodpecker"] = Ball(2, 5, ShotLook.Bullet),
        ["copter-disco-laser"] = Beam(9),
        ["copter-screamer"] = Strike(2),

        // Strikes that follow some critical hits by themselves; no hero holds them in his hand
        ["strike-1"] = Strike(0.6f),
        ["strike-2"] = Strike(0.8f),
        ["strike-3"] = Strike(1),
    };

    /// <param name="name">the part of the key after "Weapon/"</param>
    public static Entity? BuildWeapon(string name) =>
        FindPlan(name) is { } plan ? WeaponKit.Build("Weapon/" + name, "weapon/" + name, plan) : null;

    /// <param name="name">the part of the key after "Damage/"</param>
    public static Entity? BuildShot(string name) => FindPlan(name.Split('/')[0])?.BuildShot("Damage/" + name);

    private static WeaponPlan? FindPlan(string name) =>
        plans.GetValueOrDefault(name) ?? (Runtime.Current.Sprites.Has("weapon/" + name) ? plain : null);
}
