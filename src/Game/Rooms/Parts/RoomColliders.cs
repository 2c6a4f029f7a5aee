using System.Numerics;
using Engine.Maps;
using Engine.Physics;
using Game.Fights.Weapons.Damage;

namespace Game.Rooms.Parts;

/// <summary>Builds the colliders of walls and holes from the tiles of a map: a few large boxes, with a gap in the wall at each door.</summary>
internal static class RoomColliders
{
    /// <summary>The collision layer of holes. It stops everybody who walks, but neither shots nor flying monsters.</summary>
    public const string HoleLayer = "Hole";

    /// <summary>The collision layer of lava. It stops nobody, but monsters walk round it.</summary>
    public const string LavaLayer = "Lava";

    public static void Add(Entity room, RoomPlan plan)
    {
        var doors = plan.ObjectsOf("room").Where(thing => thing.Class == "ADoor").Select(door => door.Position).ToList();
        AddBoxes(room, plan.Map, "Wall", cell => plan.Map.TileAt("wall", cell.X, cell.Y) != null && !IsDoorway(plan.Map, cell, doors));
        AddBoxes(room, plan.Map, HoleLayer, cell => plan.Map.TileAt("hazard", cell.X, cell.Y)?.Class == "hole");
        AddBoxes(room, plan.Map, LavaLayer, cell => plan.Map.TileAt("hazard", cell.X, cell.Y)?.Class == "lava");
    }

    /// <summary>Adds a collider in the shape that the object has on the map. Returns null if the object is only a point.</summary>
    public static Collider? AddShape(Entity entity, MapObject thing, bool isTrigger = false)
    {
        if (thing.IsPoint)
            return null;
        Collider shape = !thing.IsRound ? new BoxCollider { Size = thing.Size }
            : MathF.Abs(thing.Size.X - thing.Size.Y) < 0.05f ? new CircleCollider { Radius = thing.Size.X / 2 }
            : new PolygonCollider { Points = OvalCorners(thing.Size / 2) };
        shape.IsTrigger = isTrigger;
        return entity.Add(shape);
    }

    private static void AddBoxes(Entity room, TiledMap map, string layer, Func<(int X, int Y), bool> isSolid)
    {
        var boxes = FindBoxes(map, isSolid);
        if (boxes.Count == 0)
            return;
        var entity = new Entity(layer, room) { Layer = PhysicsLayers.Index(layer) };
        if (layer == "Wall")
            entity.Add(new AWall());
        foreach (var box in boxes)
            entity.Add(new BoxCollider { Size = box.Size, Offset = box.Center });
    }

    /// <summary>Joins solid cells to a few large boxes: first to rows, then equal rows that lie above each other to one box.</summary>
    private static List<Rect> FindBoxes(TiledMap map, Func<(int X, int Y), bool> isSolid)
    {
        var boxes = new List<Rect>();
        var half = new Vector2(map.Width, map.Height) / 2;
        for (var y = 0; y < map.Height; y++)
        {
            for (var x = 0; x < map.Width; x++)
            {
                if (!isSolid((x, y)))
                    continue;
                var start = x;
                while (x < map.Width && isSolid((x, y)))
                    x++;
                var row = new Rect(start - half.X, y - half.Y, x - start, 1);
                var below = boxes.FindIndex(box => box.X == row.X && box.Width == row.Width && box.Top == row.Y);
                if (below >= 0)
                    boxes[below] = boxes[below] with { Height = boxes[below].Height + 1 };
                else
                    boxes.Add(row);
            }
        }
        return boxes;
    }

    // Whether the cell belongs to the gap in the wall at a door. The gap is one tile deep, since the hero goes no farther than the trigger on the threshold.
    private static bool IsDoorway(TiledMap map, (int X, int Y) cell, List<Vector2> doors)
    {
        var away = map.CenterOf(cell.X, cell.Y);
        return doors.Exists(door => MathF.Abs(away.X - door.X) < 1 && MathF.Abs(away.Y - door.Y) < 1);
    }

    private static Vector2[] OvalCorners(Vector2 radius)
    {
        const int Corners = 8;
        return [.. Enumerable.Range(0, Corners).Select(i => (i + 0.5f) * MathF.Tau / Corners)
            .Select(angle => new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * radius)];
    }
}
