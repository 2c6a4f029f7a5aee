using System.Numerics;
using Engine.Drawing;
using Engine.Maps;
using Engine.Physics;
using Game.Fights.Characters;
using Game.Fights.Weapons.Damage;

namespace Game.Rooms.Parts;

/// <summary>An object of a map while it is turned into a part of the room.</summary>
internal sealed class RoomPart(Entity entity, MapObject thing, RoomPlan plan)
{
    private readonly List<RoomPart> children = [];

    private const string TriggerLayer = "Trigger";

    public Entity Entity => entity;

    public MapObject Thing => thing;

    public RoomPlan Plan => plan;

    public MapProperties Values => thing.Properties;

    /// <summary>Whether the object's class draws the object itself; otherwise the object shows its sprite.</summary>
    public bool HasOwnLook { get; set; }

    /// <summary>Called when all parts of the layer have been built, for parts that refer to each other.</summary>
    public Action<Func<string, Entity?>>? Link { get; set; }

    /// <summary>The parts that the map makes children of this one; complete when <see cref="Link"/> is called.</summary>
    public IReadOnlyList<RoomPart> FindChildren() => children;

    public void AddChild(RoomPart child)
    {
        child.Entity.SetParent(entity);
        children.Add(child);
    }

    /// <summary>The picture of the object or, with an ending for its name, a variant of that picture; null if there is none.</summary>
    public Sprite? FindSprite(string ending = "", string usual = "")
    {
        var name = Values.Text("sprite", usual);
        return ending.Length == 0 ? plan.FindSprite(thing, usual)
            : name.Length > 0 && Runtime.Current.Sprites.Has(name + ending) ? plan.Theme.Find(name + ending) : null;
    }

    /// <summary>Makes the part as solid as a wall, in the shape that the map draws. Shots do not damage it.</summary>
    public void AddBody()
    {
        if (thing.IsPoint)
            return;
        var body = new Entity("Body", entity) { Layer = CollisionLayers.Wall };
        body.Add(new AWall());
        RoomColliders.AddShape(body, thing);
    }

    /// <summary>Adds the area that the map draws, or a circle round a point, as a trigger to the part itself.</summary>
    public Collider AddOwnTrigger()
    {
        entity.Layer = PhysicsLayers.Index(TriggerLayer);
        return RoomColliders.AddShape(entity, thing, isTrigger: true)
            ?? entity.Add(new CircleCollider { Radius = 0.5f, IsTrigger = true });
    }

    /// <summary>Adds an area, as a child of the part, that reports who comes in. Only the hero sets it off.</summary>
    public ATrigger AddTrigger(string name, params ReadOnlySpan<Rect> areas)
    {
        var area = new Entity(name, entity) { Layer = PhysicsLayers.Index(TriggerLayer) };
        foreach (var box in areas)
            area.Add(new BoxCollider { Size = box.Size, Offset = box.Center, IsTrigger = true });
        return area.Add(new ATrigger());
    }

    /// <summary>Adds the area that the map draws, or a square round a point.</summary>
    public ATrigger AddTriggerAround(float usualSize = 1.6f, float reach = 0) =>
        AddTrigger("Trigger", Rect.Around(Vector2.Zero, (thing.IsPoint ? new Vector2(usualSize) : thing.Size) + new Vector2(2 * reach)));

    /// <summary>Adds the area in which the player is offered a button for this part. It begins before the arrow that leads the hero there disappears.</summary>
    public ATrigger AddOfferAround() => AddTriggerAround(reach: 0.6f);

    public ABone AddBone(BoneType type, float height)
    {
        var bone = new Entity(type.ToString(), entity);
        bone.Transform.LocalPosition = new Vector3(0, height, 0);
        return bone.Add(new ABone { boneType = type });
    }

    /// <summary>Adds a picture as a child of the part, with the name by which animations find it.</summary>
    public SpriteRenderer AddLook(string name, Sprite? sprite, SortingLayer layer = SortingLayer.Default, int order = 0, Entity? parent = null)
    {
        var look = new Entity(name, parent ?? entity);
        var scale = Values.Number("scale", 1);
        look.Transform.SetLocalPlace(default, -Values.Number("rotation"), new Vector3(scale, scale, 1));
        return look.Add(new SpriteRenderer { Sprite = sprite, FlipX = Values.Flag("flip"), Layer = layer, Order = order });
    }

    public void AddShadow(float width, Entity? parent = null, SortingLayer layer = SortingLayer.OnGround, int order = 0, float x = 0)
    {
        var shadow = new Entity("Shadow", parent ?? entity);
        shadow.Transform.SetLocalPlace(new Vector3(x, -0.06f, 0), 0, new Vector3(width, width, 1));
        shadow.Add(new SpriteRenderer { Layer = layer, Order = order }).SetSprite("fx/shadow");
    }
}
