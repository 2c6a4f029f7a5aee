using System.Numerics;
using Engine.Animation;
using Engine.Navigation;
using Engine.Physics;
using Game.Characters.Figures;
using Game.Sound;

namespace Game.Characters.Monsters;

/// <summary>Builds monsters from their drawings. What differs from one to the next is one line each.</summary>
public static class MonsterKit
{
    private const float SmallRoom = 0.4f;
    private const float LargeRoom = 0.7f;

    private static readonly Look walker = new(MonsterMotions.Walker);
    private static readonly Look hopper = new(MonsterMotions.Hopper);
    private static readonly Look glider = new(MonsterMotions.Glider, Lift: 0.2f);
    private static readonly Look flyer = new(MonsterMotions.Flyer, Lift: 0.35f);
    private static readonly Look elite = new(MonsterMotions.Heavy, Mass: 6);

    private static readonly Dictionary<string, AnimatorController> motions = [];

    private static readonly Dictionary<string, Look> looks = new()
    {
        ["bone-hound"] = walker with { Rest = MonsterMotions.Pant, Rushes = true },
        ["ghost"] = glider,
        ["grave-guard"] = walker with { Mass = 2, ShieldTurn = 40 },
        ["coffin"] = elite,
        ["goblin"] = walker with { Rest = MonsterMotions.TeaBreak },
        ["bat"] = flyer,
        ["cart-troll"] = elite with { Rest = MonsterMotions.Dazed, Rushes = true },
        ["slime"] = hopper,
        ["beetle"] = flyer with { Lift = 0.1f, Mass = 2, Rest = MonsterMotions.Dazed, Rushes = true },
        ["wasp"] = flyer,
        ["puffball"] = hopper,
        ["mantis"] = elite with { Rest = MonsterMotions.Bow },
        ["kettle"] = hopper with { Rest = MonsterMotions.Pant },
        ["bear-trap"] = hopper,
        ["tin-guard"] = walker with { Mass = 2, ShieldTurn = 35 },
        ["lantern-moth"] = flyer,
        ["golem"] = elite,
        ["snowman"] = hopper,
        ["ice-spirit"] = glider,
        ["igloo-crab"] = hopper with { Mass = 3, Rest = MonsterMotions.Hide },
        ["yeti"] = elite with { Rest = MonsterMotions.Pant, Rushes = true },
        ["turret"] = elite,
        ["training-dummy"] = elite,
    };

    /// <param name="Gait">How it moves.</param>
    /// <param name="Lift">How high it flies; what flies crosses holes.</param>
    /// <param name="Mass">What weighs more is pushed less.</param>
    /// <param name="Rest">What it does after an attack.</param>
    /// <param name="Rushes">Its attack is to run at somebody.</param>
    /// <param name="ShieldTurn">It holds a shield before it, and turns it by so many degrees a second.</param>
    /// <param name="LastWeaponAt">The share of its health at which its last weapon joins in.</param>
    private sealed record Look(
        MonsterMotions.Gait Gait, float Lift = 0, float Mass = 1, Clip? Rest = null, bool Rushes = false, float ShieldTurn = 0, float LastWeaponAt = 1);

    /// <param name="name">the drawing, such as "skeleton"</param>
    public static Entity? BuildMonster(string name) =>
        Runtime.Current.Sprites.Has("monster/" + name) ? Build("Monster/" + name, "monster/" + name, FindLook(name), FindMotions(name)) : null;

    /// <param name="name">the drawing, such as "wax-king"</param>
    public static Entity? BuildBoss(string name) => Runtime.Current.Sprites.Has("boss/" + name)
        ? Build("Boss/" + name, "boss/" + name, elite with { Mass = 30, LastWeaponAt = name == "wax-king" ? 0.5f : 1 }, name == "honey-queen" ? MonsterMotions.FlyingBoss : MonsterMotions.Boss)
        : null;

    /// <summary>One that only acts in a scene, without weapons or a will of its own.</summary>
    /// <param name="name">the drawing, such as "skeleton"</param>
    /// <param name="handsUp">it carries things on its head</param>
    public static Entity? BuildExtra<T>(string name, bool handsUp = false)
        where T : AMonsterExtra, new()
    {
        if (!Runtime.Current.Sprites.Has("monster/" + name))
            return null;
        var (key, look) = ("Monster/" + name, FindLook(name));
        var body = new FigureBody(key, "monster/" + name, FindMotions(name), lift: look.Lift);
        body.AddCollider("Monster", look.Mass);
        if (handsUp)
            body.LeftHand.Transform.LocalPosition = new Vector3(0, 0.9f * body.Height, 0);
        body.Root.Add(new T
        {
            rangeCheckSize = body.Radius,
            shadow = body.Shadow,
            isDeadRotate = false,
            hitSound = SoundKit.AddAfx(body.Root, key, "hitSound"),
            deadSound = SoundKit.AddAfx(body.Root, key, "deadSound"),
        });
        return body.Root;
    }

    private static Look FindLook(string name) => looks.GetValueOrDefault(name, walker);

    private static AnimatorController FindMotions(string name)
    {
        if (!motions.TryGetValue(name, out var known))
            motions.Add(name, known = MonsterMotions.Build(FindLook(name).Gait, FindLook(name).Rest, FindLook(name).Rushes));
        return known;
    }

    private static Entity Build(string key, string sprite, Look look, AnimatorController motions)
    {
        var body = new FigureBody(key, sprite, motions, lift: look.Lift);
        body.AddCollider("Monster", look.Mass);
        var agent = body.Root.Add(new NavigationAgent { Radius = body.Radius < SmallRoom ? SmallRoom : LargeRoom });
        if (look.Lift > 0)
            agent.Obstacles = PhysicsLayers.Mask("Wall", "Object");
        body.Root.Add(new AMonsterPattern { slot2Health = look.LastWeaponAt });
        body.Root.Add(new AMonster
        {
            rangeCheckSize = body.Radius,
            shadow = body.Shadow,
            isDeadRotate = false,
            hitSound = SoundKit.AddAfx(body.Root, key, "hitSound"),
            deadSound = SoundKit.AddAfx(body.Root, key, "deadSound"),
            spawnSound = SoundKit.AddAfx(body.Root, key, "spawnSound"),
        });
        if (look.ShieldTurn > 0)
            AddShield(body, look.ShieldTurn);
        return body.Root;
    }

    private static void AddShield(FigureBody body, float turn)
    {
        var shield = new Entity("Shield", body.Root) { Layer = CollisionLayers.Shield };
        shield.Add(new BoxCollider { Size = new Vector2(0.12f, 0.75f), IsObstacle = false });
        shield.Add(new AGuardShield { degreesPerSec = turn });
    }
}
