using System.Numerics;
using Engine.Drawing;
using Engine.Maps;
using Engine.Physics;

namespace Game.Rooms.Building;

/// <summary>
/// Makes entities of the objects on a map. Their class names the component; whoever adds one to the game adds a line to
/// <see cref="makers"/>. What has none is only a picture.
/// </summary>
internal sealed class RoomObjects(RoomPlan plan)
{
    private const float LowestStanding = 0.25f;

    private static readonly Dictionary<string, Action<Entity, MapObject, RoomPlan>> makers = new()
    {
        ["AWall"] = MakeWall,
    };

    // What such classes show unless the map says otherwise.
    private static readonly Dictionary<string, string> looks = new()
    {
        ["AClear"] = "dungeon/goal-portal",
        ["ANext"] = "dungeon/stairs",
        ["ATrialClear"] = "dungeon/goal-portal",
        ["ASave"] = "dungeon/save-point",
        ["AHealth"] = "dungeon/health-station",
        ["AShopDisplay"] = "dungeon/shop-stand",
        ["ANpc"] = "hero/mechanic",
        ["ATrapSpike"] = "dungeon/spikes",
        ["AEntranceNormal"] = "dungeon/entrance-normal",
        ["AEntranceHard"] = "dungeon/entrance-hard",
        ["AEntranceTrial"] = "dungeon/entrance-trial",
        ["AWeaponSelectItem"] = "dungeon/weapon-pedestal",
        ["ATreasureBigPig"] = "monster/treasure-pig-big",
        ["AHelicopterPlayer"] = "vehicle/helicopter",
        ["AHelicopterClear"] = "map/landing-pad",
    };

    private static readonly string[] flat = ["AHelicopterClear", "ANext", "ATrapSpike"];
    private static readonly string[] furniture = ["", "AWall", "AProp", "ADestructible", "AExplosable"];

    /// <summary>Makes all objects of a layer below the root. Those that name a parent hang below it.</summary>
    public void Add(Entity root, string layer)
    {
        var things = plan.ObjectsOf(layer).ToList();
        var entities = new Dictionary<int, Entity>();
        foreach (var thing in things)
            entities[thing.Id] = Make(thing, root);
        foreach (var thing in things)
        {
            if (plan.FindLinked(thing, "parent") is { } parent)
                entities[thing.Id].SetParent(entities[parent.Id]);
        }
    }

    private static void MakeWall(Entity entity, MapObject thing, RoomPlan plan)
    {
        entity.Layer = PhysicsLayers.Index("Wall");
        entity.Add(new AWall());
        RoomColliders.AddShape(entity, thing);
    }

    private Entity Make(MapObject thing, Entity root)
    {
        var name = thing.Class.Length > 0 ? thing.Class : plan.FindSprite(thing)?.Name ?? "Mark";
        var entity = new Entity(name, root);
        entity.Transform.LocalPosition = new Vector3(thing.Position, 0);
        if (makers.TryGetValue(thing.Class, out var make))
            make(entity, thing, plan);
        AddLook(entity, thing);
        AddLamp(entity, thing);
        return entity;
    }

    private void AddLook(Entity entity, MapObject thing)
    {
        if (plan.FindSprite(thing, looks.GetValueOrDefault(thing.Class, "")) is not { } sprite)
            return;
        var values = thing.Properties;
        var scale = values.Number("scale", 1);
        var look = new Entity("Look", entity);
        look.Transform.SetLocalPlace(default, -values.Number("rotation"), new Vector3(scale, scale, 1));
        var isFurniture = furniture.Contains(thing.Class);
        var isStanding = IsStanding(sprite, thing);
        look.Add(new SpriteRenderer
        {
            Sprite = sprite,
            FlipX = values.Flag("flip"),
            Alpha = values.Number("opacity", 1),
            IsLit = isFurniture && isStanding,
            Layer = isStanding ? SortingLayer.Default : isFurniture ? SortingLayer.Ground : SortingLayer.OnGround,
            Order = isStanding ? 0 : RoomOrder.Furniture,
        });
        if (isStanding)
            AddShadow(look, sprite, isFurniture);
    }

    private bool IsStanding(Sprite sprite, MapObject thing)
    {
        var below = sprite.Pivot.Y * SpriteRenderer.UnitSize;
        var above = (sprite.Size.Y * SpriteRenderer.UnitSize) - below;
        return above > LowestStanding && below < 0.3f && !flat.Contains(thing.Class) && !plan.IsWall(thing.Position);
    }

    private static void AddShadow(Entity look, Sprite sprite, bool isFurniture)
    {
        var shadow = new Entity("Shadow", look);
        var width = sprite.Size.X / 105;
        shadow.Transform.SetLocalPlace(new Vector3(0, -0.06f, 0), 0, new Vector3(width, width, 1));
        var renderer = shadow.Add(new SpriteRenderer
        {
            Layer = isFurniture ? SortingLayer.Ground : SortingLayer.OnGround,
            Order = RoomOrder.Furniture,
        });
        renderer.SetSprite("fx/shadow");
    }

    private void AddLamp(Entity entity, MapObject thing)
    {
        var size = thing.Properties.Number("light");
        if (size > 0)
            RoomLights.AddLamp(entity, plan.Theme, size, plan.IsWall(thing.Position));
    }
}
