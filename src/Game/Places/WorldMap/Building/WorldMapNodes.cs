using System.Numerics;
using Engine.Drawing;
using Engine.Physics;
using Game.Places.WorldMap.Nodes;
using Game.Sound;

namespace Game.Places.WorldMap.Building;

internal static class WorldMapNodes
{
    public const string Layer = "WorldMap";

    private const float StepLength = 0.46f;
    private const float ClearOfEntrance = 0.62f;

    private static readonly Vector3 besideHero = new(0.75f, 0.12f, 0);
    private static readonly Color nameColor = Color.Parse("#fff3d6");
    private static readonly Vector2[] cloud = [new(-1.65f, -0.2f), new(-1.1f, -0.78f), new(1.2f, -0.84f), new(1.75f, -0.26f), new(1.2f, 0.45f), new(0.2f, 0.94f), new(-0.6f, 0.78f), new(-1.5f, 0.2f)];

    public static void Dungeon(Entity map, int id, Vector3 place, string style)
    {
        var node = Node(map, $"Dungeon {id}", place, new Vector2(1.5f, 1.9f));
        var look = Look(node);
        var (open, cleared, closed) = (Icon(look, $"map/entrance-{style}-open"), Icon(look, $"map/entrance-{style}-cleared"), Icon(look, $"map/entrance-{style}-locked"));
        closed.dungeonText.Color = Color.Parse("#b9aed8");
        var stars = new Entity("Stars", look);
        node.Add(new AWorldMapDungeon
        {
            dungeonId = id,
            markerPlace = Above(look, 1.3f),
            progressDungeonIcon = open,
            activeDungeonIcon = cleared,
            deactiveDungeonIcon = closed,
            goLock = Badge(look, "icon/lock"),
            stars = stars,
            star1 = Star(stars, -0.32f, -0.63f),
            star2 = Star(stars, 0, -0.7f),
            star3 = Star(stars, 0.32f, -0.63f),
            goHand = Hand(look),
        });
    }

    public static void AreaDungeon(Entity map, int id, Vector3 place, string style)
    {
        var node = Node(map, $"Dungeon {id}", place, new Vector2(1.5f, 1.9f));
        var look = Look(node);
        node.Add(new AWorldMapAreaDungeon
        {
            dungeonId = id,
            icon = Icon(look, $"map/entrance-{style}-open"),
            goCompleted = Badge(look, "icon/check", 0.8f),
            goHand = Hand(look),
        });
    }

    public static void SubDungeon(Entity map, int id, Vector3 place, string den)
    {
        var node = Node(map, $"Side run {id}", place, new Vector2(1.5f, 1.7f));
        var look = Look(node);
        var (open, closed) = (Icon(look, $"map/{den}"), Icon(look, $"map/{den}@grey"));
        node.Add(new AWorldMapSubDungeon
        {
            dungeonId = id,
            activeDungeonIcon = open,
            deactiveDungeonIcon = closed,
            goLock = Badge(look, "icon/lock"),
            goHand = Hand(look),
        });
    }

    public static void Probe(Entity map, int id, Vector3 place)
    {
        var node = Node(map, $"Probe {id}", place, new Vector2(0.9f, 1.3f));
        var look = Look(node);
        node.Add(new AWorldMapProbe
        {
            probId = id,
            markerPlace = Above(look, 1.45f),
            activeDungeonIcon = WorldMapParts.Sprite(look, "map/probe-tower-on").Entity,
            deactiveDungeonIcon = WorldMapParts.Sprite(look, "map/probe-tower").Entity,
            goLock = Badge(look, "icon/lock"),
            goHand = Hand(look),
        });
    }

    public static void Portal(Entity map, WorldType world, Vector3 place)
    {
        var node = Node(map, $"Portal to {world}", place, new Vector2(1.1f, 1.3f));
        var look = Look(node);
        node.Add(new AWorldMapPortal
        {
            toWorldType = world,
            goActive = WorldMapParts.Sprite(look, "map/portal").Entity,
            goLock = WorldMapParts.Sprite(look, "map/portal-off").Entity,
            gate = Above(look, 0.35f),
            sound = SoundKit.AddAfx(node, nameof(AWorldMapPortal), "sound", off3d: true),
            goHand = Hand(look),
        });
    }

    public static TextRenderer StarCount(Entity map, Vector3 place)
    {
        var sign = new Entity("Stars", map);
        sign.Transform.LocalPosition = place;
        sign.Add(new SortingGroup());
        WorldMapParts.Sprite(sign, "ui/plate", new Vector3(-0.72f, 0.21f, 0)).Size = new Vector2(1.44f, 0.42f);
        WorldMapParts.Sprite(sign, "icon/star-on", new Vector3(-0.5f, -0.03f, 0), 0.5f);
        var text = new Entity("Text", sign);
        text.Transform.LocalPosition = new Vector3(0.16f, 0, 0);
        return text.Add(new TextRenderer { Size = 0.3f, Color = nameColor, Layer = SortingLayer.Default });
    }

    public static void Fog(Entity map, int area, Vector3 place, string sprite, float scale)
    {
        var fog = new Entity($"Fog {area}", map) { Layer = PhysicsLayers.Index(Layer) };
        fog.Transform.LocalPosition = place;
        fog.Add(new PolygonCollider { Points = Array.ConvertAll(cloud, point => point * scale), IsObstacle = false });
        fog.Add(new SortingGroup { Layer = SortingLayer.Effect, Order = 2 });
        var picture = new Entity("Picture", fog);
        WorldMapParts.Sprite(picture, sprite, default, scale);
        WorldMapParts.Sprite(picture, "map/fog-sleeping", new Vector3(0.2f, -0.6f, 0), scale * 0.6f);
        WorldMapParts.AddDisappearing(fog);
        fog.Add(new AWorldMapFog { area = area });
    }

    /// <summary>Lays steps along a curve through the given places, leaving space at the entrances at both ends.</summary>
    public static void Path(Entity map, int conditionDungeonId, WorldMapPathType type, Vector3[] places)
    {
        var path = new Entity($"Path {conditionDungeonId}", map);
        var (on, off) = (new Entity("On", path), new Entity("Off", path));
        var (from, to) = (places[0], places[^1]);
        var next = StepLength;
        var walked = 0f;
        var last = from;
        const int Parts = 24;
        for (var i = 1; i <= Parts * (places.Length - 1); i++)
        {
            var point = Curve(places, i / (float)Parts);
            walked += Vector3.Distance(last, point);
            last = point;
            if (walked < next)
                continue;
            next += StepLength;
            if (Vector3.Distance(point, from) < ClearOfEntrance || Vector3.Distance(point, to) < ClearOfEntrance)
                continue;
            WorldMapParts.Sprite(on, "map/step", point, 1, SortingLayer.OnGround);
            WorldMapParts.Sprite(off, "map/step-off", point, 1, SortingLayer.OnGround);
        }
        WorldMapParts.AddOpening(path);
        path.Add(new AWorldMapPath { conditionDungeonId = conditionDungeonId, pathType = type, goActive = on, goDeactive = off });
    }

    // Returns a point on a smooth curve through all places: 1.5 is halfway between the second and the third place.
    private static Vector3 Curve(Vector3[] places, float at)
    {
        var part = Math.Min((int)at, places.Length - 2);
        var time = at - part;
        var (a, b, c, d) = (places[Math.Max(part - 1, 0)], places[part], places[part + 1], places[Math.Min(part + 2, places.Length - 1)]);
        return 0.5f * ((2 * b) + ((c - a) * time) + (((2 * a) - (5 * b) + (4 * c) - d) * time * time) + (((3 * b) - a - (3 * c) + d) * time * time * time));
    }

    // Creates something that the player can tap. Its position is where the hero stands; its picture lies beside him.
    private static Entity Node(Entity map, string name, Vector3 place, Vector2 size)
    {
        var node = new Entity(name, map) { Layer = PhysicsLayers.Index(Layer) };
        node.Transform.LocalPosition = place - besideHero;
        node.Add(new BoxCollider { Size = size, Offset = new Vector2(besideHero.X, besideHero.Y + (size.Y * 0.3f)), IsObstacle = false });
        WorldMapParts.AddOpening(node);
        return node;
    }

    private static Entity Look(Entity node)
    {
        var look = new Entity("Look", node);
        look.Transform.LocalPosition = besideHero;
        look.Add(new SortingGroup());
        return look;
    }

    private static AWorldMapDungeonIcon Icon(Entity node, string sprite)
    {
        var icon = new Entity(sprite, node);
        WorldMapParts.Sprite(icon, sprite);
        var plate = WorldMapParts.Sprite(icon, "ui/plate");
        plate.Size = new Vector2(0.86f, 0.38f);
        var name = new Entity("Name", icon);
        name.Transform.LocalPosition = new Vector3(0, -0.27f, 0);
        return icon.Add(new AWorldMapDungeonIcon
        {
            namePlate = plate,
            dungeonText = name.Add(new TextRenderer { Size = 0.26f, Color = nameColor, Layer = SortingLayer.Default }),
            iconBoss = Kind(icon, "icon/skull"),
            iconBridge = Kind(icon, "icon/bridge"),
            iconScroll = Kind(icon, "icon/quest"),
            iconSub = new Entity("Sub", icon),
            iconHelicopter = Kind(icon, "icon/helicopter"),
        });
    }

    private static Entity Kind(Entity icon, string sprite) =>
        WorldMapParts.Sprite(icon, sprite, new Vector3(-0.6f, -0.27f, 0), 0.5f).Entity;

    private static Entity Star(Entity look, float x, float y)
    {
        WorldMapParts.Sprite(look, "icon/star-off", new Vector3(x, y, 0), 0.46f);
        return WorldMapParts.Sprite(look, "icon/star-on", new Vector3(x, y, 0), 0.46f).Entity;
    }

    private static Entity Badge(Entity look, string sprite, float scale = 0.45f) =>
        WorldMapParts.Sprite(look, sprite, new Vector3(0.5f, 0.9f, 0), scale).Entity;

    private static Entity Above(Entity look, float height)
    {
        var place = new Entity("Marker", look);
        place.Transform.LocalPosition = new Vector3(0, height, 0);
        return place;
    }

    private static Entity Hand(Entity look)
    {
        var hand = WorldMapParts.Sprite(look, "map/hand", new Vector3(0.35f, 0.25f, 0)).Entity;
        hand.SetActive(false);
        return hand;
    }
}
