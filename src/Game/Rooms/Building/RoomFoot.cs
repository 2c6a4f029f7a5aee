using System.Numerics;
using Engine.Maps;
using Game.Rooms.Parts;

namespace Game.Rooms.Building;

/// <summary>Draws what gathers along the walls: rubble, grass, snow or syrup. Columns and lines are counted from the upper left.</summary>
internal sealed class RoomFoot(RoomPlan plan, MapPicture picture)
{
    private const int Kinds = 3;
    private const float FromDoor = 1.8f;
    private const float Overhang = 0.3f;   // how far the sprites reach over both ends of their field

    private readonly TiledMap map = plan.Map;

    public void Draw()
    {
        var doors = plan.ObjectsOf("room").Where(thing => thing.Class == "ADoor").Select(thing => MapPlace.Of(map, thing.Position)).ToList();
        for (var y = 0; y < map.Height; y++)
        {
            for (var x = 0; x < map.Width; x++)
            {
                var middle = new Vector2(x + 0.5f, y + 0.5f);
                if (Has("floor", x, y) && !Has("wall", x, y) && !Has("hazard", x, y) && !doors.Exists(door => Vector2.Distance(door, middle) < FromDoor))
                    DrawAround(x, y);
            }
        }
    }

    private void DrawAround(int x, int y)
    {
        Put(x, y, new(0, -1), 0);
        Put(x, y, new(-1, 0), -90);
        Put(x, y, new(1, 0), 90);
        Put(x, y, new(0, 1), 180);
    }

    // Draws the sprite of one field. Its kind depends only on the place, so that a room looks the same at every visit. Some fields stay empty.
    private void Put(int x, int y, Vector2 wall, int turn)
    {
        var kind = ((x * 37) + (y * 23) + (x * y) + (turn / 90) + 1) % (Kinds + 1);
        if (kind == 0 || !Has("wall", x + (int)wall.X, y + (int)wall.Y))
            return;

        // The sprite reaches over both ends of its field, but not round a corner, where it would hang in the air or on the next wall.
        var along = new Vector2(-wall.Y, wall.X);
        var start = GoesOn(x, y, wall, -along) ? -Overhang : 0;
        var end = GoesOn(x, y, wall, along) ? 1 + Overhang : 1;
        var stretch = (end - start) / (1 + (2 * Overhang));
        var place = new Vector2(x + 0.5f, y + 0.5f) + (wall / 2) + (along * (start + (Overhang * stretch) - 0.5f));
        picture.Add(plan.Theme.Find($"dungeon/foot-{kind}"), MapPlace.At(map, place.X, place.Y, turn, stretch));
    }

    private bool GoesOn(int x, int y, Vector2 wall, Vector2 step)
    {
        var (nextX, nextY) = (x + (int)step.X, y + (int)step.Y);
        return !Has("wall", nextX, nextY) && Has("wall", nextX + (int)wall.X, nextY + (int)wall.Y);
    }

    private bool Has(string layer, int x, int y) => map.TileAt(layer, x, map.Height - 1 - y) != null;
}
