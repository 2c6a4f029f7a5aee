using System.Numerics;
using Engine.Drawing;
using Engine.Maps;
using Game.Fights.Effects;

namespace Game.Rooms.Parts;

/// <summary>One map as it is played in a certain dungeon.</summary>
public sealed class RoomPlan
{
    public RoomPlan(TiledMap map, RunPlace run)
    {
        Map = map;
        Run = run.Dungeon > 0 ? run : RunPlace.Of(FirstOf(map.Properties.Text("dungeons", "0")));
        Theme = map.Properties.Has("theme") ? RoomTheme.Of(map) : RoomTheme.Of(Run);
    }

    public TiledMap Map { get; }

    public RunPlace Run { get; }

    public RoomTheme Theme { get; }

    public RoomType Type => Map.Properties.Choice<RoomType>("RoomType");

    /// <summary>The objects in a layer of the map, without those that are left out in this dungeon.</summary>
    public IEnumerable<MapObject> ObjectsOf(string layer) => Map.Objects.Where(
        thing => thing.Layer == layer && (!thing.Properties.Has("dungeons") || Holds(thing.Properties.Text("dungeons"), Run.Dungeon)));

    public bool IsWall(Vector2 place) => Map.CellAt(place) is var (column, row) && Map.TileAt("wall", column, row) != null;

    /// <summary>The picture of an object on the map, or else the usual one of its class.</summary>
    public Sprite? FindSprite(MapObject thing, string usual = "") =>
        thing.Properties.Text("sprite", usual) is { Length: > 0 } name ? Theme.Find(name) : null;

    private static int FirstOf(string numbers) => int.Parse(numbers.Split(',', '-')[0]);

    // Whether a list of numbers such as "1-6,31" contains a number.
    private static bool Holds(string numbers, int number)
    {
        foreach (var part in numbers.Split(','))
        {
            var ends = part.Split('-');
            if (number >= int.Parse(ends[0]) && number <= int.Parse(ends[^1]))
                return true;
        }
        return false;
    }
}
