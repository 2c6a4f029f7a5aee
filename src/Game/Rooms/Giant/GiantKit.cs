using System.Numerics;
using Engine.Animation;
using Engine.Drawing;
using Engine.Physics;
using Engine.Tweens;
using Game.Fights.Characters;
using Game.Fights.Characters.Figures;
using Game.Fights.Effects;
using Game.Rooms.Parts;
using Game.Sound;

namespace Game.Rooms.Giant;

internal static class GiantKit
{
    private const float Shoulder = 3;
    private const float HandSide = 4.8f;
    private const float HandDrop = 1.5f;
    private const float HeadRise = 0.6f;

    private static readonly AnimatorController motions = new AnimatorController()
        .Trigger(ModelAnimParams.Spawn, ModelAnimParams.Dead)
        .State("Asleep", Breathe(3, 0.01f))
        .State("Spawn", WakeUp())
        .State("Idle", Breathe(1.6f, 0.015f))
        .State("Dead", SinkDown())
        .When("", "Dead", "Dead")
        .When("Asleep", "Spawn", "Spawn")
        .Then("Spawn", "Idle");

    public static void MakeGiant(RoomPart part)
    {
        part.HasOwnLook = true;
        var key = part.Plan.Run.IsSecondWorld ? "Boss/feast/giant" : "Boss/giant";
        var sprites = key.ToLowerInvariant() + "-";
        var root = new Entity(key, part.Entity) { Layer = PhysicsLayers.Index("Monster") };
        root.Add(new Rigidbody { Kind = BodyKind.Static });
        root.Add(new BoxCollider { Size = new Vector2(5.6f, 1.8f), Offset = new Vector2(0, 0.9f) });

        var body = new Entity("Body", root);
        body.Add(new SortingGroup());
        var model = new Entity("Model", body);
        model.Add(new AModel());
        model.Add(new HitReaction { strength = 0.2f });
        model.Add(new AAniEffect());
        var figure = new Entity("Figure", model);
        var order = FigureBody.AddParts(figure, sprites + "body");
        var head = MakeHead(figure, sprites, order);
        figure.Add(new Animator { Controller = motions });
        var temper = model.Add(new Temper());
        temper.Wear(figure, "giant-body");
        temper.Wear(head.Entity, "giant-head");
        temper.Steam(root, "giant", height: 2.4f, width: 5);
        model.Add(new BossSigns()).Hang(root, height: 4, radius: 1.3f);

        AddBone(head.Entity, BoneType.Head, 0, 0.6f);
        AddBone(head.Entity, BoneType.Center, 0, 0.6f);
        AddBone(root, BoneType.Ground, 0, -1);
        AddBone(root, BoneType.LeftHand, -Shoulder, 1);
        AddBone(root, BoneType.RightHand, Shoulder, 1);
        AddBone(root, BoneType.UIHp, 0, 4.6f);
        var keepsTime = part.Plan.Run.IsSecondWorld;
        var reach = keepsTime ? 9 : 7;   // the attacks must reach every corner of the room
        root.Add(new ABoss5
        {
            monsterId = part.Plan.Run.FindTwin(part.Values.Whole("monsterId")),
            head = head,
            leftHand = MakeHand(root, sprites, isLeft: true, reach),
            rightHand = MakeHand(root, sprites, isLeft: false, reach),
            keepsTime = keepsTime,
            rangeCheckSize = 2,
            isDeadRotate = false,
            hitEffectPath = "Effect/Hit_ice",
            hitSound = SoundKit.AddAfx(root, key, "hitSound"),
            deadSound = SoundKit.AddAfx(root, key, "deadSound"),
            spawnSound = SoundKit.AddAfx(root, key, "spawnSound"),
        });
    }

    private static ABoss5Head MakeHead(Entity figure, string sprites, int order)
    {
        var rest = AddPoint(figure, "HeadRest", 0, HeadRise);
        var head = AddPoint(figure, "Head", 0, HeadRise);
        FigureBody.AddParts(head, sprites + "head", order);
        var jaw = head.FindChild("jaw")!;
        var glow = AddPoint(jaw, "Glow", 0, 0.25f);
        Lamps.AddLight(glow, Vector2.Zero, Color.Parse("ff9a3c"), 1.5f);
        return head.Add(new ABoss5Head
        {
            defaultPosition = rest.Transform,
            leftEye = head.FindChild("eye-left")!.Add(new ABoss5Eye()),
            rightEye = head.FindChild("eye-right")!.Add(new ABoss5Eye()),
            jaw = jaw.Add(new ABoss5Jaw()),
            effectJaw = glow,
        });
    }

    // The drawings are named after the giant's own left and right, which the player sees mirrored.
    private static ABoss5Hand MakeHand(Entity root, string sprites, bool isLeft, float reach)
    {
        var (side, name) = isLeft ? (-1, sprites + "hand-right-") : (1, sprites + "hand-left-");
        var rest = AddPoint(root, "HandRest", side * HandSide, -HandDrop);
        var shoulder = AddPoint(root, "Shoulder", side * Shoulder, 0);
        var shadow = AddPoint(root, "HandShadow", side * HandSide, -HandDrop);
        shadow.Add(new SpriteRenderer { Layer = SortingLayer.OnGround }).SetSprite(sprites + "hand-shadow");
        var hand = AddPoint(root, "Hand", side * HandSide, -HandDrop);
        return hand.Add(new ABoss5Hand
        {
            defaultPosition = rest.Transform,
            shoulder = shoulder.Transform,
            shadow = shadow.Transform,
            sortingGroup = hand.Add(new SortingGroup()),
            isLeft = isLeft,
            maxRange = reach,
            hand = AddShape("open"),
            stamp = AddShape("flat"),
            fist = AddShape("fist"),
            effectPath = "Effect/Dust_Blast",
        });

        Entity AddShape(string shape)
        {
            var picture = new Entity(shape, hand);
            FigureBody.AddParts(picture, name + shape);
            return picture;
        }
    }

    private static Entity AddPoint(Entity parent, string name, float x, float y)
    {
        var point = new Entity(name, parent);
        point.Transform.LocalPosition = new Vector3(x, y, 0);
        return point;
    }

    private static void AddBone(Entity parent, BoneType type, float x, float y) =>
        AddPoint(parent, type.ToString(), x, y).Add(new ABone { boneType = type });

    private static Clip Breathe(float seconds, float size) => new Clip(seconds, loops: true)
        .Move("", Channel.ScaleX, time => 1 - (size * MathF.Sin(time * MathF.Tau)))
        .Move("", Channel.ScaleY, time => 1 + (size * MathF.Sin(time * MathF.Tau)));

    private static Clip WakeUp() => new Clip(1.6f)
        .Move("", Channel.X, static time => 0.06f * MathF.Sin(time * MathF.Tau * 16) * (1 - time))
        .Move("", Channel.Y, Curves.Points(Ease.OutQuad, (0, 0), (0.5f, 0.35f), (1, 0)))
        .Move("", Channel.ScaleY, Curves.Points((0, 1), (0.5f, 1.08f), (0.8f, 0.97f), (1, 1)))
        .Event("AniEventEffect", "Effect/Dust_Blast", atSecond: 0.1f)
        .Event("AniEventEffect", "Effect/Dust_Blast", atSecond: 0.8f)
        .Event("AniEventSpawned");

    private static Clip SinkDown() => new Clip(2)
        .Move("", Channel.X, static time => 0.1f * MathF.Sin(time * MathF.Tau * 20) * (1 - time))
        .Move("", Channel.Y, Curves.Points(Ease.InQuad, (0, 0), (0.3f, 0.12f), (0.65f, -0.7f), (1, -0.7f)))
        .Move("", Channel.ScaleY, Curves.Points((0, 1), (0.3f, 1.04f), (0.65f, 0.82f), (0.75f, 0.88f), (1, 0.86f)))
        .Move("Head", Channel.Angle, Curves.Points((0, 0), (0.2f, 5), (0.35f, -5), (0.65f, 9), (1, 9)))
        .Event("AniEventEffect", "Effect/Small_Explosion", atSecond: 0.1f)
        .Event("AniEventEffect", "Effect/Land_ice", atSecond: 0.15f)
        .Event("AniEventEffect", "Effect/Small_Explosion", atSecond: 0.45f)
        .Event("AniEventEffect", "Effect/Land_ice", atSecond: 0.5f)
        .Event("AniEventEffect", "Effect/Land_ice", atSecond: 0.8f)
        .Event("AniEventEffect", "Effect/End_ice", atSecond: 1.25f)
        .Event("AniEventBlast", atSecond: 1.25f)
        .Event("AniEventEffect", "Effect/Rock_Blast", atSecond: 1.3f);
}
