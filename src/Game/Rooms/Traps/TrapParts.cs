using System.Numerics;
using Engine.Animation;
using Engine.Drawing;
using Engine.Physics;
using Engine.Tweens;
using Game.Fights.Weapons;
using Game.Rooms.Parts;
using Game.Sound;

namespace Game.Rooms.Traps;

internal static class TrapParts
{
    private const string Layer = "Trap";

    // How long spikes move as a warning before they come up. They hurt only when they are up.
    private const float WarnSec = 0.35f;
    private const float UpSec = 0.6f;

    private static readonly AnimatorController saw = new AnimatorController()
        .Parameter("Stop")
        .State("Turn", new Clip(0.6f, loops: true).Move("Look", Channel.Angle, Curves.Line(0, -360)))
        .State("Rest", new Clip(0.3f).Move("Look", Channel.Angle, Curves.Still(0)))
        .When("Turn", "Rest", new Condition("Stop", Comparison.Above, 0.5f));

    private static readonly AnimatorController spikes = new AnimatorController()
        .Parameter("Attack")
        .State("Down", new Clip(0.2f).Move("Up", Channel.Active, Curves.Still(0)).Move("In", Channel.Active, Curves.Still(1)))
        .State("Warn", new Clip(WarnSec).Move("In", Channel.X, Curves.Wave(0.03f, waves: 4)).Event(nameof(AAniAfx.AniEventPlayAfx), 0, atSecond: 0))
        .State("Up", new Clip(UpSec)
            .Move("In", Channel.Active, Curves.Still(0))
            .Move("Up", Channel.Active, Curves.Still(1))
            .Move("Up", Channel.ScaleY, Curves.Line(0.3f, 1, Ease.OutBack)))
        .When("Down", "Warn", new Condition("Attack", Comparison.Above, 0.5f))
        .Then("Warn", "Up")
        .Then("Up", "Down", new Condition("Attack", Comparison.Below, 0.5f));

    private static readonly AnimatorController trigger = new AnimatorController()
        .Trigger("Fire")
        .State("Idle", new Clip(1, loops: true))
        .State("Fire", new Clip(0.1f).Event(nameof(AWeapon.AniEventFire), 0, 0))
        .When("", "Fire", "Fire")
        .Then("Fire", "Idle");

    public static void MakeTrap(RoomPart part)
    {
        var arm = new Entity("Weapon", part.Entity);
        new Entity("Muzzle", arm).Add(new AFireNode());
        var damagePath = part.Values.Text("damagePath");
        var weapon = arm.Add(new ATrapWeapon { fireSound = SoundKit.AddAfx(arm, damagePath, "fireSound") });
        arm.Add(new Animator { Controller = trigger });
        part.AddBody();
        var trap = part.Entity.Add(new ATrap
        {
            weapon = weapon,
            damagePath = TrapKit.FindKey(damagePath, part.Values.Whole("rpm", 60)),
            aimPath = part.Values.Text("aimPath"),
            damage = part.Values.Whole("damage", 500),
            rpm = part.Values.Whole("rpm", 60),
            isDirection = part.Values.Flag("isDirection"),
            unfinished = !part.Plan.Type.HasFight(),
        });
        part.Link = find => trap.target = find("target")?.Transform;
    }

    public static void MakeSaw(RoomPart part)
    {
        part.AddOwnTrigger();
        part.Entity.Layer = PhysicsLayers.Index(Layer);
        var turns = part.Values.Text("sprite") == "dungeon/saw";
        Add(part, new ATrapSaw
        {
            animator = turns ? part.Entity.Add(new Animator { Controller = saw }) : null,
            runSound = turns ? SoundKit.AddSound(part.Entity, "dungeon/saw", "runSound", isPlaced: true) : null,
        });
    }

    /// <summary>Adds the lava of a room, whose fields are given by their middles.</summary>
    public static void AddLava(Entity room, List<Vector2> fields)
    {
        const float Size = 0.9f;
        if (fields.Count == 0)
            return;
        var lava = new Entity("Lava", room) { Layer = PhysicsLayers.Index(Layer) };
        foreach (var field in fields)
            lava.Add(new BoxCollider { Size = new Vector2(Size), Offset = field, IsTrigger = true });
        lava.Add(new ALava { damage = 250, unfinished = true });
    }

    public static void MakeSpikes(RoomPart part)
    {
        part.HasOwnLook = true;
        var inside = part.AddLook("In", part.Plan.Theme.Find("dungeon/spikes-in"), SortingLayer.OnGround);
        inside.Order = RoomOrder.Furniture;
        var up = part.AddLook("Up", part.FindSprite(usual: "dungeon/spikes"), SortingLayer.OnGround);
        up.Order = RoomOrder.Furniture;
        up.Entity.Layer = PhysicsLayers.Index(Layer);
        up.Entity.Add(new BoxCollider { Size = part.Thing.Size, IsTrigger = true });
        var points = up.Entity.Add(new ATrigger());
        up.Entity.SetActive(false);
        var area = part.AddTriggerAround();
        area.Entity.Layer = PhysicsLayers.Index(Layer);
        Add(part, new ATrapSpike
        {
            trigger = area,
            points = points,
            animator = part.Entity.Add(new Animator { Controller = spikes }),
        });
        part.Entity.Add(new AAniAfx { afxs = [SoundKit.AddAfx(part.Entity, "dungeon/spikes", "riseSound")] });
    }

    public static void MakeNode(RoomPart part)
    {
        var node = part.Entity.Add(new ATrapNode { waitSec = part.Values.Number("waitSec"), speed = part.Values.Number("speed", 1) });
        part.Link = find => node.nextNode = find("nextNode")?.Get<ATrapNode>();
    }

    public static void MakePath(RoomPart part)
    {
        var path = part.Entity.Add(new ATrapNodePath { unfinished = !part.Plan.Type.HasFight() });
        part.Link = find => (path.startNode, path.target) = (find("startNode")?.Get<ATrapNode>(), find("target")?.Transform);
    }

    private static void Add(RoomPart part, RoomTrap trap)
    {
        (trap.damage, trap.unfinished) = (part.Values.Whole("damage", trap.damage), !part.Plan.Type.HasFight());
        part.Entity.Add(trap);
    }
}
