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


    private static readonly Dictionary<string, Look> looks = new()
    {
        ["ghost"] = glider,
        ["coffin"] = elite,
        ["bat"] = flyer,
        ["cart-troll"] = elite,
        ["slime"] = hopper,
        ["beetle"] = flyer with { Lift = 0.1f, Mass = 2 },
        ["wasp"] = flyer,
        ["puffball"] = hopper,
        ["mantis"] = elite,
        ["kettle"] = hopper,
        ["bear-trap"] = hopper,
        ["lantern-moth"] = flyer,
        ["golem"] = elite,
        ["snowman"] = hopper,
        ["ice-spirit"] = glider,
        ["igloo-crab"] = hopper with { Mass = 3 },
        ["yeti"] = elite,
        ["turret"] = elite,
        ["training-dummy"] = elite,
        ["grave-guard"] = walker with { Mass = 2 },
        ["tin-guard"] = walker with { Mass = 2 },
    };

    /// <param name="Motions">How it moves.</param>
    /// <param name="Lift">How high it flies; what flies crosses holes.</param>
    /// <param name="Mass">What weighs more is pushed less.</param>
    private sealed record Look(AnimatorController Motions, float Lift = 0, float Mass = 1);

    /// <param name="name">the drawing, such as "skeleton"</param>
    public static Entity? BuildMonster(string name) =>
        Runtime.Current.Sprites.Has("monster/" + name) ? Build("Monster/" + name, "monster/" + name, looks.GetValueOrDefault(name, walker)) : null;

    /// <param name="name">the drawing, such as "wax-king"</param>
    public static Entity? BuildBoss(string name) => Runtime.Current.Sprites.Has("boss/" + name)
        ? Build("Boss/" + name, "boss/" + name, new Look(name == "honey-queen" ? MonsterMotions.FlyingBoss : MonsterMotions.Boss, Mass: 30))
        : null;

    /// <summary>One that only acts in a cut-scene, without weapons or a will of its own.</summary>
    public static Entity? BuildExtra(string name)
    {
        if (!Runtime.Current.Sprites.Has("monster/" + name))
            return null;
        var (key, look) = ("Monster/" + name, looks.GetValueOrDefault(name, walker));
        var body = new FigureBody(key, "monster/" + name, look.Motions, lift: look.Lift);
        body.AddCollider("Monster", look.Mass);
        body.Root.Add(new AMonsterCutScene
        {
            rangeCheckSize = body.Radius,
            shadow = body.Shadow,
            isDeadRotate = false,
            hitSound = SoundKit.AddAfx(body.Root, key, "hitSound"),
            deadSound = SoundKit.AddAfx(body.Root, key, "deadSound"),
        });
        return body.Root;
    }

    private static Entity Build(string key, string sprite, Look look)
    {
        var body = new FigureBody(key, sprite, look.Motions, lift: look.Lift);
        body.AddCollider("Monster", look.Mass);
        var agent = body.Root.Add(new NavigationAgent { Radius = body.Radius < SmallRoom ? SmallRoom : LargeRoom });
        if (look.Lift > 0)
            agent.Obstacles = PhysicsLayers.Mask("Wall", "Object");
        body.Root.Add(new AMonsterPattern());
        body.Root.Add(new AMonster
        {
            rangeCheckSize = body.Radius,
            shadow = body.Shadow,
            isDeadRotate = false,
            hitSound = SoundKit.AddAfx(body.Root, key, "hitSound"),
            deadSound = SoundKit.AddAfx(body.Root, key, "deadSound"),
            spawnSound = SoundKit.AddAfx(body.Root, key, "spawnSound"),
        });
        return body.Root;
    }
}
