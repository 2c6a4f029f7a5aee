using Engine.Drawing;
using Engine.Maps;

namespace Game.Rooms.Building;

/// <summary>The colours of a room: its stone, how dark it is, and the light of its lamps.</summary>
public sealed record RoomTheme(string Stone, Color WallTop, Color Ambient, Color Lamp)
{
    private static readonly Dictionary<string, RoomTheme> themes = new()
    {
        ["crypt"] = Make("", "33264a", "574b92", "ffdcae"),
        ["mine"] = Make("@mine", "33272e", "5f5488", "ffe2bc"),
        ["hive"] = Make("@hive", "213239", "4b6590", "f2f7cc"),
        ["forge"] = Make("@forge", "311e33", "6a4880", "ffc898"),
        ["frost"] = Make("@frost", "28375b", "5a68b4", "fff0dc"),
    };

    // The dungeons of an area have the same stone, but from the second on each has a light of its own: the boss's is the angriest.
    private static readonly Color[] moods = [.. new[] { "3579a8", "3f9a72", "b0683a", "8f48a0", "b03a50" }.Select(Color.Parse)];

    public static RoomTheme Crypt => themes["crypt"];

    /// <summary>Of an area of the world map; those of the second world look like those of the first.</summary>
    public static RoomTheme OfArea(int area) => themes.Values.ElementAt(Math.Max(0, area - 1) % themes.Count);

    public static RoomTheme Of(TiledMap map) => themes.GetValueOrDefault(map.Properties.Text("theme"))
        ?? throw map.Properties.Fault("theme", $"there is no theme '{map.Properties.Text("theme")}'");

    /// <summary>What belongs to the dungeon itself has the theme's stone; all else looks the same everywhere.</summary>
    public Sprite? Find(string name) =>
        Runtime.Current.Sprites.Find(name.StartsWith("dungeon/", StringComparison.Ordinal) ? name + Stone : name);

    /// <summary>How dark it is in that dungeon, and in which colour.</summary>
    public Color AmbientIn(int dungeon)
    {
        var number = Math.Max(dungeon - 1, 0) % (moods.Length + 1);
        return number == 0 ? Ambient : Color.Lerp(Ambient, moods[number - 1], 0.5f);
    }

    private static RoomTheme Make(string stone, string wallTop, string ambient, string lamp) =>
        new(stone, Color.Parse(wallTop), Color.Parse(ambient), Color.Parse(lamp));
}
