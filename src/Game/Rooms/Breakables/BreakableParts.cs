using System.Numerics;
using Engine.Animation;
using Engine.Drawing;
using Engine.Physics;
using Game.Fights.Characters;
using Game.Fights.Weapons.Aims;
using Game.Rooms.Parts;
using Game.Sound;

namespace Game.Rooms.Breakables;

internal static class BreakableParts
{
    private const float CrateWeight = 6;     // the hero weighs 1
    private const float Drag = 8;
    private const float FuseSec = 0.9f;
    private const float BurningSec = 3;

    private static readonly AnimatorController fuse = new AnimatorController().State("Burn", new Clip(FuseSec)
        .Move("Fill", Channel.ScaleX, Curves.Line(0, 1))
        .Move("Fill", Channel.ScaleY, Curves.Line(0, 1))
        .Event(nameof(AExplosable.Explode)));

    public static void MakeDestructible(RoomPart part)
    {
        var (idle, damaged, deadly) = AddStages(part);
        Finish(part, new ADestructible
        {
            idle = idle,
            damaged = damaged,
            deadly = deadly,
            collider2D = AddCollider(part),
            fragmentRoot = AddPieces(part),
        });
    }

    public static void MakeExplosable(RoomPart part)
    {
        var radius = part.Values.Number("radius", 1);
        var (idle, damaged, deadly) = AddStages(part);
        var explosion = new Entity("Explosion", part.Entity);
        explosion.Transform.LocalScale = new Vector3(radius, radius, 1);
        new Entity("Ring", explosion).Add(new SpriteRenderer { Layer = SortingLayer.OnGround }).SetSprite("fx/warning-round");
        new Entity("Fill", explosion).Add(new SpriteRenderer { Layer = SortingLayer.OnGround }).SetSprite("fx/warning-round-fill");
        explosion.Add(new Animator { Controller = fuse });
        explosion.Add(new AAim { Size = radius });
        Finish(part, new AExplosable
        {
            idle = idle,
            damaged = damaged,
            deadly = deadly,
            collider2D = AddCollider(part),
            fragmentRoot = AddPieces(part),
            explosion = explosion,
            radius = radius,
            damage = part.Values.Whole("damage", 500),
        });
    }

    public static void MakeProp(RoomPart part)
    {
        part.HasOwnLook = true;
        var look = part.AddLook("Look", part.FindSprite());
        look.IsLit = true;
        part.Entity.Add(new AProp { model = look.Transform, trigger = part.AddTriggerAround(0.8f) });
    }

    public static void MakePhysicProp(RoomPart part)
    {
        part.HasOwnLook = true;
        part.AddShadow((part.FindSprite()?.Size.X ?? 50) / 130);
        var body = new Entity("Body", part.Entity) { Layer = PhysicsLayers.Index("Prop") };
        var middle = (part.FindSprite()?.Size.Y ?? 50) * SpriteRenderer.UnitSize / 2;
        body.Transform.LocalPosition = new Vector3(0, middle, 0);
        var look = part.AddLook("Look", part.FindSprite(), parent: body);
        look.Transform.LocalPosition = new Vector3(0, -middle, 0);
        look.IsLit = true;
        body.Add(new CircleCollider { Radius = 0.18f, IsObstacle = false });
        var reach = new Entity("Reach", body) { Layer = PhysicsLayers.Index("Trap") };   // this layer touches both the hero and monsters
        reach.Add(new CircleCollider { Radius = 0.3f, IsTrigger = true });
        part.Entity.Add(new APropPhysic
        {
            rigidbody2D = body.Add(new Rigidbody { LinearDamping = 2.5f, AngularDamping = 2 }),
            reach = reach.Add(new ATrigger()),
            shadow = part.Entity.FindChild("Shadow")?.Transform,
        });
    }

    private static void Finish(RoomPart part, ADestructible thing)
    {
        thing.id = part.Thing.Id;
        thing.hp = part.Values.Number("hp", 1);
        thing.dropId = part.Plan.Run.ChooseDrop(part.Values.Whole("dropId"));
        thing.breakSound = SoundKit.AddAfx(part.Entity, part.Values.Text("sprite"), "breakSound");
        part.HasOwnLook = true;
        part.Entity.Add(thing);
    }

    private static (Entity Idle, Entity Damaged, Entity Deadly) AddStages(RoomPart part)
    {
        part.AddShadow((part.FindSprite()?.Size.X ?? 50) / 105);
        return (Add("Idle"), Add("Damaged", "-damaged"), Add("Deadly", "-deadly"));

        Entity Add(string name, string ending = "")
        {
            var look = part.AddLook(name, part.FindSprite(ending) ?? part.FindSprite("-damaged") ?? part.FindSprite());
            look.IsLit = true;
            return look.Entity;
        }
    }

    private static Collider AddCollider(RoomPart part)
    {
        part.Entity.Layer = CollisionLayers.Object;
        part.Entity.Add(new Rigidbody { Kind = BodyKind.Static, Mass = CrateWeight, LinearDamping = Drag, FreezeRotation = true });
        var collider = RoomColliders.AddShape(part.Entity, part.Thing) ?? part.Entity.Add(new CircleCollider { Radius = 0.3f });
        collider.IsObstacle = part.Values.Number("hp", 1) > 1;   // furniture that breaks at a touch is no obstacle: monsters run through it
        return collider;
    }

    private static Entity AddPieces(RoomPart part)
    {
        var root = new Entity("Pieces", part.Entity);
        if (part.FindSprite("-broken") is { } rest)
            part.AddLook("Rest", rest, SortingLayer.Ground, RoomOrder.Furniture, root);
        if (part.FindSprite("-bits") is not { } bits)
            return root;
        var stirring = Runtime.Current.Stirring;
        foreach (var bit in Runtime.Current.Sprites.PartsOf(bits.Name))
        {
            var piece = new Entity("Piece", root);
            var look = piece.Add(new SpriteRenderer { Sprite = Runtime.Current.Sprites.FindPart(bits, bit.Name) });
            if (stirring.Knows(bit.Name))   // a flame goes on burning for a moment where it lands
                piece.Add(new AFragmentAnimator { life = BurningSec, spriteRenderer = look, animator = stirring.Move(piece, bit.Name, stirring.NextPhase()) });
            else
                piece.Add(new AFragmentRigidbody { spriteRenderer = look, rigidbody2D = piece.Add(new Rigidbody()) });
        }
        return root;
    }
}
