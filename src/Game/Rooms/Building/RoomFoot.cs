using System.Numerics;
using Engine.Maps;

namespace Game.Rooms.Building;

/// <summary>Draws what gathers below the walls: rubble, grass, snow or syrup. Columns and lines are counted from the upper left.</summary>
internal sealed class RoomFoot(RoomPlan plan, MapPicture picture)
{
    private const int Kinds = 3;
    private const float FromDoor = 1.8f;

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
        if (Has("wall", x, y - 1))
            Put(x, y, 0, x, y);
        if (Has("wall", x - 1, y))
            Put(x, y + 1, -90, x, y);
        if (Has("wall", x + 1, y))
            Put(x + 1, y, 90, x, y);
        if (Has("wall", x, y + 1))
            Put(x + 1, y + 1, 180, x, y);
    }

    // Now and then nothing, and the same at every visit.
    private void Put(int left, int top, int turn, int column, int line)
    {
        var kind = ((column * 37) + (line * 23) + (column * line) + (turn / 90) + 1) % (Kinds + 1);
        if (kind > 0)
            picture.Add(plan.Theme.Find($"dungeon/foot-{kind}"), MapPlace.At(map, left, top, turn));
    }

    private bool Has(string layer, int x, int y) => map.TileAt(layer, x, map.Height - 1 - y) != null;
}
