using System.Numerics;
using Engine.Animation;
using Engine.Drawing;
using Engine.Navigation;
using Engine.Physics;
using Game.Fights.Characters.Figures;
using Game.Fights.Effects;

namespace Game.Fights.Characters.Monsters;

/// <summary>Builds monsters from their drawings, with the movements and manners of <see cref="MonsterLooks"/>.</summary>
public static class MonsterKit
{
    private const float SmallRoom = 0.4f;
    private const float LargeRoom = 0.7f;
    private const float HugeRoom = 0.9f;
    private const float BodyShare = 0.8f;      // how much of a boss's width is its body; the rest is hands
    private const float LosesTemperAt = 0.5f;   // a boss becomes angry when its health has fallen to this share

    private static readonly Dictionary<string, AnimatorController> motions = [];

    /// <param name="name">the drawing, such as "skeleton"</param>
    public static Entity? BuildMonster(string name) =>
        Runtime.Current.Sprites.Has("monster/" + name) ? Build("Monster/" + name, "monster/" + name, MonsterLooks.Find(name)) : null;

    /// <param name="name">the drawing, such as "wax-king"</param>
    public static Entity? BuildBoss(string name) => Runtime.Current.Sprites.Has("boss/" + name)
        ? Build("Boss/" + name, "boss/" + name, MonsterLooks.FindBoss(name), LosesTemperAt, Path.GetFileName(name)) : null;

    /// <summary>Builds a monster that only acts in a scene, without weapons.</summary>
    /// <param name="name">the drawing, such as "skeleton"</param>
    /// <param name="handsUp">whether it carries things on its head</param>
    public static Entity? BuildExtra<T>(string name, bool handsUp = false)
        where T : AMonsterExtra, new()
    {
        if (!Runtime.Current.Sprites.Has("monster/" + name))
            return null;
        var (key, look) = ("Monster/" + name, MonsterLooks.Find(name));
        var body = new FigureBody(key, "monster/" + name, FindMotions(key, look), lift: look.Lift);
        body.AddCollider("Monster", look.Mass);
        if (handsUp)
            body.LeftHand.Transform.LocalPosition = new Vector3(0, 0.9f * body.Height, 0);
        body.Add(new T { rangeCheckSize = body.Radius });
        return body.Root;
    }

    private static AnimatorController FindMotions(string key, MonsterLook look)
    {
        if (!motions.TryGetValue(key, out var known))
            motions.Add(key, known = MonsterMotions.Build(look.GetMoves()));
        return known;
    }

    private static Entity Build(string key, string sprite, MonsterLook look, float lastWeaponAt = 1, string temper = "")
    {
        var body = new FigureBody(key, sprite, FindMotions(key, look), lift: look.Lift);
        if (temper.Length > 0)
        {
            var signs = body.Model.Add(new Temper());
            signs.Wear(body.Look, temper);
            signs.Steam(body.Root, temper, 0.9f * body.Height, body.Width);
            body.Model.Add(new BossSigns()).Hang(body.Root, body.Height, 0.36f * body.Width);
            body.Model.Add(new SeeThrough
            {
                Box = new Rect(-body.Width * BodyShare / 2, 0, body.Width * BodyShare, body.Height + look.Lift),
                Look = body.Model.GetInParents<SortingGroup>()!,
                Opacity = 1,
                Clear = 0.6f,   // how opaque the boss is while the hero stands behind it: enough for its face to be readable
            });
        }
        var solid = body.AddCollider(look.IsGhost ? "Ghost" : "Monster", look.Mass);
        var agent = body.Root.Add(new NavigationAgent { Radius = FindRoom(solid.Radius), Offset = solid.Offset });
        if (look.Lift > 0)
            agent.Obstacles = look.IsGhost ? 0 : PhysicsLayers.Mask("Wall", "Object");
        body.Root.Add(lastWeaponAt < 1
            ? new AMonsterPattern { slot2Health = lastWeaponAt, slot0Count = look.Habits.First, slot1Count = look.Habits.Second, slot2Count = look.Habits.Last }
            : new AMonsterPattern());
        body.Add(new AMonster
        {
            rangeCheckSize = body.Radius,
            manner = look.Manner,
            hitEffectPath = "Effect/Hit_" + look.Stuff,
            deadEffectPath = "Effect/Kill_" + look.Stuff,
            remains = Runtime.Current.Sprites.Find("fx/bit-" + look.Stuff),
            spawnSound = body.AddSound("spawnSound"),
            voiceSound = body.AddSound("voiceSound"),
        });
        if (look.ShieldTurn > 0)
            AddShield(body, look.ShieldTurn);
        return body.Root;
    }

    // The space that a monster needs on its way. There are only three sizes, since each room prepares its paths for each size.
    private static float FindRoom(float radius) => radius < SmallRoom ? SmallRoom : radius < LargeRoom ? LargeRoom : HugeRoom;

    private static void AddShield(FigureBody body, float turn)
    {
        var shield = new Entity("Shield", body.Root) { Layer = CollisionLayers.Shield };
        shield.Add(new Rigidbody { Kind = BodyKind.Kinematic });   // a body of its own, since the monster's body would have to be rebuilt whenever the shield turns
        shield.Add(new BoxCollider { Size = new Vector2(0.12f, 0.75f), IsObstacle = false });
        shield.Add(new AGuardShield { degreesPerSec = turn, picture = body.Look.FindChild("shield")?.Get<SpriteRenderer>() });
    }
}
