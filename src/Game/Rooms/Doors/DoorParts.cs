using System.Numerics;
using Engine.Animation;
using Engine.Drawing;
using Engine.Physics;
using Game.Fights.Effects;
using Game.Rooms.Parts;

namespace Game.Rooms.Doors;

internal static class DoorParts
{
    private const float Width = 2;
    private const float LineDepth = 0.3f;
    private const float ColliderDepth = 0.5f;
    private const float OpeningDepth = 1;   // how far the area for leaving reaches behind the threshold: the hero may get there past a thin wall
    private const float StepInside = 0.9f;
    private const float LightSize = 0.9f;

    // The size of the area before a door that is kept clear of furniture. The trigger that starts the fight lies round this area, so that the hero cannot
    // avoid it.
    private const float FreeWidth = 3;
    private const float FreeDepth = 1.7f;

    private const float MedalHeight = 1.38f;   // the height of the medal above a gate
    private const float MedalSize = 0.75f;
    private const float PrizeHeight = 0.9f;

    private static readonly (TrialType Type, string Icon)[] trialIcons =
    [
        (TrialType.STR, "icon/strength"), (TrialType.DEX, "icon/dexterity"), (TrialType.INT, "icon/intelligence"),
        (TrialType.VIT, "icon/vitality"), (TrialType.LUC, "icon/luck"),
    ];

    private static readonly Vector2[] sides = [-Vector2.UnitY, Vector2.UnitY, Vector2.UnitX, -Vector2.UnitX];

    // The animation of a gate, which is always open and only stretches when somebody comes near.
    private static readonly AnimatorController gate = new AnimatorController()
        .Trigger("Open")
        .State("Still", new Clip(1, loops: true))
        .State("Open", new Clip(0.3f)
            .Move("Look", Channel.ScaleX, Curves.Points((0, 1), (0.4f, 1.08f), (1, 1)))
            .Move("Look", Channel.ScaleY, Curves.Points((0, 1), (0.4f, 1.08f), (1, 1))))
        .When("", "Open", "Open")
        .Then("Open", "Still");

    private static readonly AnimatorController clips = RoomClips.Switch("Open", "Closed", "Close", "Open");

    private static readonly AnimatorController bossClips = RoomClips.Switch("Closed", "Open", "Open", "Close");

    public static void MakeDoor(RoomPart part)
    {
        var inward = FindInward(part);
        var leaf = new Entity("Door", part.Entity);
        AddLeaf(part, leaf, "Open", inward);
        AddLeaf(part, leaf, "Closed", inward).Entity.SetActive(false);
        Lamps.AddLight(leaf, Vector2.Zero, part.Plan.Theme.Lamp, LightSize);
        var enter = new Entity("Enter", part.Entity);
        enter.Transform.LocalPosition = new Vector3(inward * StepInside, 0);
        var wall = AddBlock(part, "Wall", inward);

        // Furniture cannot be pushed into this area, since it could block the door for good.
        var (free, doorway) = (Across(inward, Width, -LineDepth, FreeDepth), new Entity("Doorway", part.Entity) { Layer = PhysicsLayers.Index("Doorway") });
        doorway.Add(new BoxCollider { Size = free.Size, Offset = free.Center });

        part.HasOwnLook = true;
        part.Entity.Add(new ADoor
        {
            doorType = part.Values.Choice<DoorType>("doorType"),
            door = leaf,
            wall = wall.Entity,
            animator = leaf.Add(new Animator { Controller = clips }),
            doorCollider = AddBlock(part, "Block", inward),
            enterTrigger = part.AddTrigger("EnterTrigger", BandRound(inward)),
            exitTrigger = part.AddTrigger("ExitTrigger", Across(inward, Width, -LineDepth / 2, LineDepth / 2), Across(inward, Width / 2, -OpeningDepth, 0)),
            enterPosition = enter.Transform,
        });
        if (part.Values.Has("enterTrigger"))
            part.Link = find => part.Entity.Get<ADoor>()!.enterTrigger = find("enterTrigger")!.Get<ATrigger>()!;
    }

    /// <summary>Makes a gate in the middle of a room, which opens when somebody comes near.</summary>
    public static void MakeBossDoor(RoomPart part)
    {
        part.HasOwnLook = true;
        part.AddLook("Open", part.Plan.Theme.Find("dungeon/door-boss-open")).Entity.SetActive(false);
        var closed = part.AddLook("Closed", part.Plan.Theme.Find("dungeon/door-boss")).Entity;
        var block = new Entity("Block", closed) { Layer = PhysicsLayers.Index("Wall") };
        block.Add(new BoxCollider { Size = new Vector2(Width, ColliderDepth) });
        part.Entity.Add(new ABossDoor { triggerDoor = part.AddTriggerAround(FreeWidth), animator = part.Entity.Add(new Animator { Controller = bossClips }) });
    }

    public static void MakeNormalEntrance(RoomPart part) => part.Entity.Add(new AEntranceNormal
    {
        localizeKey = part.Values.Text("localizeKey"),
        title = AddText(part, MedalHeight),
        triggerDoor = AddNear(part),
        triggerSelect = AddStep(part),
        animator = part.Entity.Add(new Animator { Controller = gate }),
    });

    public static void MakeHardEntrance(RoomPart part)
    {
        var prize = new Entity("Prize", part.Entity);
        prize.Transform.SetLocalPlace(new Vector3(-0.3f, PrizeHeight, 0), 0, new Vector3(0.7f));
        var amount = AddText(part, PrizeHeight);
        amount.Transform.LocalPosition += new Vector3(0.3f, 0, 0);
        part.Entity.Add(new AEntranceHard
        {
            localizeKey = part.Values.Text("localizeKey"),
            title = AddText(part, MedalHeight),
            item = prize.Add(new SpriteRenderer { Layer = SortingLayer.Effect }),
            amount = amount,
            triggerDoor = AddNear(part),
            triggerSelect = AddStep(part),
            animator = part.Entity.Add(new Animator { Controller = gate }),
        });
    }

    public static void MakeTrialEntrance(RoomPart part)
    {
        foreach (var (type, icon) in trialIcons)
        {
            var panel = new Entity(type.ToString(), part.Entity);
            panel.Transform.SetLocalPlace(new Vector3(0, MedalHeight, 0), 0, new Vector3(MedalSize));
            panel.Add(new SpriteRenderer { Layer = SortingLayer.Effect }).SetSprite(icon);
            panel.Add(new AEntranceTrialPanel { trialType = type });
        }
        part.Entity.Add(new AEntranceTrial
        {
            triggerDoor = AddNear(part),
            triggerSelect = AddStep(part),
            animator = part.Entity.Add(new Animator { Controller = gate }),
        });
    }

    private static TextRenderer AddText(RoomPart part, float height)
    {
        var text = new Entity("Text", part.Entity);
        text.Transform.LocalPosition = new Vector3(0, height, 0);
        return text.Add(new TextRenderer());
    }

    private static ATrigger AddNear(RoomPart part) => part.AddTrigger("Near", new Rect(-1.5f, -2, 3, 2));

    private static ATrigger AddStep(RoomPart part) => part.AddTrigger("Step", new Rect(-0.8f, -0.35f, 1.6f, 0.4f));

    private static SpriteRenderer AddLeaf(RoomPart part, Entity leaf, string state, Vector2 inward)
    {
        var side = inward.Y < 0 ? "" : "side-";
        var isShut = state == "Closed";
        var name = part.Plan.Type != RoomType.Boss ? state.ToLowerInvariant()
            : isShut ? "boss"
            : side.Length == 0 ? "boss-open"
            : "open";
        var sprite = part.Plan.Theme.Find($"dungeon/{side}door-{name}");
        var look = part.AddLook(state, sprite, SortingLayer.Ground, RoomOrder.Doors, leaf);
        look.Transform.LocalAngle = inward.X * -90;
        return look;
    }

    private static Collider AddBlock(RoomPart part, string name, Vector2 inward)
    {
        var area = Across(inward, Width, -ColliderDepth / 2, ColliderDepth / 2);
        var block = new Entity(name, part.Entity) { Layer = PhysicsLayers.Index("Wall") };
        return block.Add(new BoxCollider { Size = area.Size, Offset = area.Center });
    }

    private static Rect[] BandRound(Vector2 inward)
    {
        var side = (FreeWidth + LineDepth) / 2;
        var along = new Vector2(inward.Y, inward.X) * side;
        var edge = Across(inward, LineDepth, 0, FreeDepth + LineDepth);
        return
        [
            Across(inward, FreeWidth + (2 * LineDepth), FreeDepth, FreeDepth + LineDepth),
            Rect.Around(edge.Center + along, edge.Size),
            Rect.Around(edge.Center - along, edge.Size),
        ];
    }

    /// <summary>A rectangle across the way into the room, between two distances from the door.</summary>
    private static Rect Across(Vector2 inward, float width, float from, float to)
    {
        var depth = to - from;
        var size = inward.X != 0 ? new Vector2(depth, width) : new Vector2(width, depth);
        return Rect.Around(inward * ((from + to) / 2), size);
    }

    /// <summary>The direction from a door into the room. It cannot be taken from the edge of the map, since a room can have any shape.</summary>
    private static Vector2 FindInward(RoomPart part)
    {
        foreach (var side in sides)
        {
            if (HasWall(-side, along: 1) && HasWall(-side, along: -1) && !HasWall(side, along: 1) && !HasWall(side, along: -1))
                return side;
        }
        throw part.Thing.Fault("a door stands on the line between a wall and the floor");

        bool HasWall(Vector2 way, float along)
        {
            var (column, row) = part.Plan.Map.CellAt(part.Thing.Position + ((way + (new Vector2(way.Y, way.X) * along)) / 2));
            return part.Plan.Map.TileAt("wall", column, row) != null;
        }
    }
}
