using System.Numerics;
using Engine.Drawing;
using Game.Cameras;
using Game.Fights.Effects;
using Game.Places.WorldMap.Nodes;
using Game.Sound;

namespace Game.Places.WorldMap.Building;

internal sealed class WorldMapBuilder(WorldMapLine[] lines)
{
    /// <summary>World units for each unit of the drawings: the screen has 1080 lines, and the camera shows eight units.</summary>
    private const float Scale = 8 / 10.8f;

    // Wider than any map, so that wide windows are filled.
    private const float GroundWidth = 90;
    private const float GroundHeight = 48;

    private readonly Entity map = new("WorldMap");
    private readonly Dictionary<int, Vector3> places = [];
    private readonly Dictionary<int, Vector3> probePlaces = [];
    private readonly List<Vector3> views = [];
    private int landCount;
    private TextRenderer? starCount;

    public Entity Build()
    {
        map.Transform.LocalScale = new Vector3(Scale);
        foreach (var line in lines)
        {
            if (line.Kind is "dungeon" or "area" or "side")
                places[line.Whole(1)] = line.Place(2);
            else if (line.Kind == "probe")
                probePlaces[line.Whole(1)] = line.Place(2);
        }
        foreach (var line in lines)
            Add(line);
        map.Add(new AWorldMap
        {
            views = [.. views],
            starCount = starCount,
            pin = WorldMapParts.Marker(map, "Pin", "map/pin"),
            selectNode = WorldMapParts.Marker(map, "Select", "map/pin-player"),
            pointClickSound = SoundKit.AddAfx(map, nameof(AWorldMap), "pointClickSound", off3d: true),
        });
        WorldMapParts.Helicopter(map);
        return map;
    }

    private void Add(WorldMapLine line)
    {
        switch (line.Kind)
        {
            case "size":
                map.Add(new ACameraCollider { sizeX = line.Number(1) / 100 * Scale, sizeY = line.Number(2) / 100 * Scale, autoRegister = false });
                break;
            case "ground":
                Sprite(line.Word(1), new Vector3(-GroundWidth / 2, GroundHeight / 2, 0), 1, SortingLayer.Ground, -1).Size = new Vector2(GroundWidth, GroundHeight);
                break;
            case "land":
                Scenery.Add(map, line.Word(1), line.Place(2), line.Number(4, 1), SortingLayer.Ground, landCount++);
                break;
            case "prop":
                Scenery.Add(map, line.Word(1), line.Place(2), line.Number(4, 1), SortingLayer.Default, 0);
                break;
            case "float":
                var stirring = Runtime.Current.Stirring;   // makes things that float on water rock on the waves
                stirring.Move(Scenery.Add(map, line.Word(1), line.Place(2), line.Number(4, 1), SortingLayer.Default, 0), "nod", stirring.NextPhase());
                break;
            case "drift":
                Scenery.Add(map, line.Word(1), line.Place(2), line.Number(4), SortingLayer.Effect, 1)
                    .Add(new Drift { speed = line.Number(5) / 100, way = line.Number(6, 0) / 100 });
                break;
            case "view":
                views.Add(line.Place(1) * Scale);
                break;
            case "dungeon":
                WorldMapNodes.Dungeon(map, line.Whole(1), line.Place(2), line.Word(4));
                break;
            case "area":
                WorldMapNodes.AreaDungeon(map, line.Whole(1), line.Place(2), line.Word(4));
                break;
            case "side":
                WorldMapNodes.SubDungeon(map, line.Whole(1), line.Place(2), line.Word(4));
                break;
            case "probe":
                WorldMapNodes.Probe(map, line.Whole(1), line.Place(2));
                break;
            case "portal":
                WorldMapNodes.Portal(map, Enum.Parse<WorldType>(line.Word(1)), line.Place(2));
                break;
            case "stars":
                starCount = WorldMapNodes.StarCount(map, line.Place(1));
                break;
            case "fog":
                WorldMapNodes.Fog(map, line.Whole(1), line.Place(2), line.Word(4), line.Number(5));
                break;
            case "path":
                Path(line, WorldMapPathType.Dungeon, places);
                break;
            case "pathprobe":
                Path(line, WorldMapPathType.Probe, probePlaces);
                break;
            case "pathside":
                Path(line, WorldMapPathType.SubDungeon, places);
                break;
            default:
                throw line.Fault("is unknown");
        }
    }

    private void Path(WorldMapLine line, WorldMapPathType type, Dictionary<int, Vector3> targets)
    {
        if (!places.TryGetValue(line.Whole(1), out var from) || !targets.TryGetValue(line.Whole(2), out var to))
            throw line.Fault("leads from or to nowhere");
        WorldMapNodes.Path(map, line.Whole(1), type, [from, .. line.PlacesFrom(3), to]);
    }

    private SpriteRenderer Sprite(string sprite, Vector3 place, float scale, SortingLayer layer, int order) =>
        WorldMapParts.Sprite(map, sprite, place, scale, layer, order);
}
