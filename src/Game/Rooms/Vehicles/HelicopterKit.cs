using System.Numerics;
using Engine.Animation;
using Engine.Drawing;
using Engine.Physics;
using Game.Fights.Characters;
using Game.Fights.Characters.Figures;
using Game.Fights.Characters.Heroes;
using Game.Places.WorldMap.Travel;
using Game.Rooms.Parts;

namespace Game.Rooms.Vehicles;

/// <summary>Builds the hero's helicopter and its parts, where a map places it.</summary>
internal static class HelicopterKit
{
    private const float Belly = 1.2f;

    private static readonly AnimatorController motions = new AnimatorController()
        .Trigger(ModelAnimParams.TakeOff)
        .State("Parked", new Clip(1, loops: true).Move("rotor", Channel.ScaleX, Curves.Still(1)))
        .State("Flying", new Clip(0.4f, loops: true)
            .Move("rotor", Channel.ScaleX, static time => MathF.Cos(time * MathF.Tau * 3))
            .Move("tail-rotor", Channel.Angle, Curves.Line(0, 360))
            .Move("", Channel.Angle, Curves.Wave(0.8f)))
        .When("Parked", "Flying", "TakeOff");

    public static void MakeCollider(RoomPart part) =>
        part.Entity.Add(new AHelicopterCollider { sizeX = part.Thing.Size.X, sizeY = part.Thing.Size.Y });

    public static void MakeInteractor(RoomPart part) => part.Entity.Add(new AHelicopterInteractor { trigger = part.AddTriggerAround() });

    public static void MakeHelicopter(RoomPart part)
    {
        part.HasOwnLook = true;
        part.Link = find =>
        {
            if (find("helicopterCollider")?.Get<AHelicopterCollider>() is not { } bounds || find("boardingPoint") is not { } boarding)
                throw new InvalidDataException("A helicopter needs its bounds and where one gets in: helicopterCollider, boardingPoint");
            var root = new Entity("Helicopter", part.Entity) { Layer = CollisionLayers.Vehicle };
            root.Add(new Rigidbody { FreezeRotation = true });
            root.Add(new CircleCollider { Radius = AHelicopterPlayer.Radius, Offset = new Vector2(0, Belly + AHelicopterPlayer.FlyingHeight) });
            var shadow = AddPart(root, "Shadow", 0, 0);
            shadow.Transform.LocalScale = new Vector3(2.4f);
            shadow.Add(new SpriteRenderer { Layer = SortingLayer.OnGround }).SetSprite("fx/shadow");
            var area = AddPart(root, "Area", 0, 0);
            area.Add(new RingRenderer { Layer = SortingLayer.OnGround, Radius = 1, Color = Color.Parse("#ffffff30"), Width = 0.03f });
            var detector = AddPart(root, "Detector", 0, 0);
            detector.Layer = PhysicsLayers.Index("Detector");
            detector.Add(new CircleCollider { IsTrigger = true });
            detector.Add(new ADetector());

            var body = AddPart(root, "Body", 0, 0);
            body.Add(new SortingGroup());
            var model = AddPart(body, "Model", 0, 0);
            model.Add(new AModel());
            var figure = AddPart(model, "Figure", 0, 0);
            FigureBody.AddParts(figure, "vehicle/helicopter");
            figure.Add(new Animator { Controller = motions });

            var center = AddBone(body, BoneType.Center, 0, Belly);
            AddBone(center, BoneType.LeftHand, 0.6f, 0).Add(new SortingGroup { Order = 200 });
            AddBone(root, BoneType.Ground, 0, 0);
            AddBone(root, BoneType.UIMagazine, 0, -0.3f);
            root.Add(new AHelicopterPlayer
            {
                boardingPoint = boarding.Transform,
                area = area,
                helicopterCollider = bounds,
                shadow = shadow,
                isDeadRotate = false,
            });
        };
    }

    private static Entity AddPart(Entity parent, string name, float x, float y)
    {
        var part = new Entity(name, parent);
        part.Transform.LocalPosition = new Vector3(x, y, 0);
        return part;
    }

    private static Entity AddBone(Entity parent, BoneType type, float x, float y)
    {
        var bone = AddPart(parent, type.ToString(), x, y);
        bone.Add(new ABone { boneType = type });
        return bone;
    }
}
