using System.Numerics;
using Engine.Drawing;
using Engine.Maps;

namespace Game.Fights.Effects;

/// <summary>The particles that float through the rooms of an area.</summary>
/// <param name="Color">the colour with its transparency</param>
/// <param name="Count">how many float in a square of <see cref="Field"/> units</param>
/// <param name="Size">the diameter, in world units</param>
/// <param name="Way">the speed, in world units a second</param>
public sealed record Air(Color Color, int Count, float Size, Vector2 Way)
{
    public const float Field = 8;
}

/// <summary>How the rooms of an area look: the colours of the stone, the darkness, and the light of the lamps.</summary>
/// <param name="Name">the name of the look, and of the folder below "dungeon" with the sprites that only this area has</param>
/// <param name="Stone">eight colours in the same order for every area: edge, four stones with the floor in their middle, joint, two walls</param>
/// <param name="WallTop">the colour behind the walls</param>
/// <param name="Ambient">the light far from all lamps</param>
/// <param name="Lamp">the light of torches and candles</param>
/// <param name="Mood">how strongly the light of a single dungeon differs from that of its area</param>
public sealed record RoomTheme(string Name, string Stone, Color WallTop, Color Ambient, Color Lamp, float Mood)
{
    // All sprites of dungeons are drawn in these colours, which are then replaced by those of the area.
    private const string PlainStone = "b9aed8 a093c2 9184b5 837aa8 766c9c 5f5586 3f315a 33264a";

    private static readonly RoomTheme[] areas =
    [
        Make("crypt", "e6d8ee cbb9dc bba8d0 a897c0 9a88b4 6f5d90 4b3868 33264a", wallTop: "33264a", ambient: "a296c4", lamp: "ffd6a0").With("ffe6c099", 5, 0.08f, 0.02f, 0.12f),
        Make("mine", "c6cde0 a3abc2 959db6 8890aa 737b97 4b5069 333850 25283e", wallTop: "2a2e47", ambient: "aaa2b4", lamp: "ffe2bc", mood: 0.12f).With("f0d8b099", 5, 0.08f, 0.03f, -0.1f),
        Make("hive", "ecd2a0 cda877 b89264 a37f57 8e6d4d 6b5040 43352f 2a3a2c", wallTop: "2f5a3a", ambient: "9cb08a", lamp: "fff0c0", mood: 0.06f).With("fff3a8b0", 7, 0.12f, 0.22f, 0.14f),
        Make("forge", "c3bec9 aaa5b0 9c98a4 8f8c98 7d7985 5f5868 44333f 33202f", wallTop: "33202f", ambient: "a4a6d0", lamp: "ffcc94").With("ffb04ad0", 6, 0.1f, 0.1f, 0.5f),
        Make("frost", "ffffff d6e6f6 bfd3ec a9bfde 98b0d4 86a0c8 4a64a2 3d5590", wallTop: "45608f", ambient: "7892bf", lamp: "ffe4c0", mood: 0.1f).With("ffffffe0", 18, 0.16f, 0.35f, -0.8f),
        Make("cake", "ffe9bd f3cf96 e8bd82 d9a96c c8965c a8714a 6b3a3c 4a2536", wallTop: "4a2536", ambient: "c2a6b2", lamp: "e4ccc4", mood: 0.1f).With("fff3f8b0", 5, 0.1f, 0.05f, -0.2f),
        Make("cheese", "ffe99c ffd25e f6c455 eeb047 d8963c a8612b 6f2a48 5b1f3c", wallTop: "5b1f3c", ambient: "a58a63", lamp: "f0e0be", mood: 0.05f).With("fff3c899", 4, 0.08f, 0.04f, 0.12f),
        Make("waffle", "f8d9a8 e8bd84 dbab70 cd9a5f ba8852 946640 5f3d36 4c2f2d", wallTop: "7a4a30", ambient: "b8a49c", lamp: "fff0d0", mood: 0.08f).With("ffffffa0", 5, 0.1f, 0.06f, -0.2f),
        Make("pan", "c3c9e2 989db8 7d82a3 5a5d70 4f5268 3c3d52 452338 3a1c30", wallTop: "3a1c30", ambient: "ccd0f4", lamp: "ffd09c", mood: 0.12f).With("ffb870c0", 6, 0.1f, 0.08f, 0.45f),
        Make("sundae", "fff3d6 fbdca6 eebb78 8fcdb4 c99058 9a5238 6b3c48 4d2b3a", wallTop: "4d2b3a", ambient: "8c989a", lamp: "ece6da", mood: 0.1f).With("ffd0eab0", 6, 0.12f, 0.05f, -0.25f),
    ];

    // Single dungeons with a look of their own within an area, often only another floor. New players see those of the first area one
    // after the other. Each is named after who lives there.
    private static readonly RoomTheme[] corners =
    [
        areas[0].Corner("blossom", [], "f4ecf8 dccfe4 c8b8d4 b8a8c4 a494b4 6a5478 584468 463454", wallTop: "7a3f70", ambient: "c4bccc", lamp: "ffe4c0").With("ffffffe6", 9, 0.26f, 0.4f, -0.45f),
        areas[0].Corner("kennel", [2], "d6e6cc b4c8ae 9db49c 87a08c 6f8a7c 4a6660 2f4a4a 203838", wallTop: "1f3a3a", ambient: "8c9ccc", lamp: "ffe2a0").With("e6ff9ad0", 9, 0.12f, 0.12f, 0.1f),
        areas[0].Corner("laundry", [3], "f4fbff c8dcec a8c4dc 8fb0cc 7898b8 4f7096 35507c 28406a", wallTop: "2c4674", ambient: "a4b4cc", lamp: "fff0d0").With("ffffffd0", 7, 0.36f, 0.05f, 0.4f),
        areas[0].Corner("pyramid", [4, 723, 724], "fbe6b8 e6c68c d4b078 c09a68 a88258 7a5a4c 4c3a52 382a44", wallTop: "4a3650", ambient: "b0a0a8", lamp: "ffd890").With("ffe8b0a0", 7, 0.08f, 0.2f, -0.08f),
        areas[0].Corner("graveyard", [5], "d8ccc8 b8aaac a0949a 8a8088 746a76 524a5c 4a3444 362636", wallTop: "40303c", ambient: "b0b4a4", lamp: "ffc880").With("ffffffe6", 7, 0.34f, 0.35f, -0.5f),
        areas[0].Corner("wax", [6], "f0d8c0 c8a8a0 a88890 8c7084 705874 4c3858 3c2448 2a1836", wallTop: "38224a", ambient: "a08ca4", lamp: "ffc880").With("ffcf6ad0", 8, 0.1f, 0.05f, 0.4f),
        areas[1].Corner("copper", [7], "d0f0e0 a8d4c4 90c0b0 78ac9c 649488 406c68 8f4a40 5c2c38", wallTop: "23474c", ambient: "b0b4bc", lamp: "ffe4b8").With("ffd28ac0", 6, 0.1f, 0.04f, 0.25f),
        areas[1].Corner("cavern", [8, 10], "d6dcf4 b0b8dc 9ca4ca 8890b6 747ca2 4c5278 38406a 262c50", wallTop: "262c50", ambient: "9498c8", lamp: "ffe0b8").With("a0f4ffc0", 7, 0.1f, 0.03f, 0.15f),
        areas[1].Corner("office", [12], "f0c890 d8a068 c48a58 a8744c 8c5c44 5c3c3c 4a2c34 33202c", wallTop: "33202c", ambient: "b0a4a8", lamp: "ffe0a0").With("ffe07aa0", 5, 0.08f, 0.03f, -0.1f),
        areas[1].Corner("coal", [9], ambient: "b0a4b4"),
        areas[1].Corner("depot", [11], ambient: "a8a4b4"),
        areas[2].Corner("jelly", [14], "e8d4ff c8b4ec b09cdc 9c88cc 8474b4 5a4a8c 4a3670 382a58", wallTop: "44305c", ambient: "b0acc4", lamp: "fff0dc").With("ffffffc0", 6, 0.3f, 0.05f, 0.3f),
        areas[2].Corner("palace", [16, 18, 713, 714], "ffe49a f0c068 dca850 c08c44 a07440 6c4838 5a2c44 3c2038", wallTop: "3c2038", ambient: "a898b0", lamp: "ffe0a0").With("ffe07ac0", 8, 0.1f, 0.04f, 0.15f),
        areas[2].Corner("road", [15], ambient: "a8b0cc"),
        areas[2].Corner("hay", [17], ambient: "bcb09c"),
        areas[3].Corner("parlour", [20], "f4e4cc d8c4b0 c4b09c ac9888 94807c 685468 584058 402c40", wallTop: "402c40", ambient: "b0a4ac", lamp: "ffe2b8").With("ffffffa0", 5, 0.36f, 0.04f, 0.35f),
        areas[3].Corner("crater", [23, 24], "c8b4c4 a890a0 947c8c 7c6878 685464 483444 3c2434 2c1a28", wallTop: "2c1a28", ambient: "b8a0a8", lamp: "ffb87c").With("ff9a3dd0", 10, 0.12f, 0.1f, 0.7f),
        areas[3].Corner("storage", [21], ambient: "b0acbc"),
        areas[3].Corner("sawmill", [22], ambient: "b8a8a4"),
        areas[4].Corner("wool", [27], ambient: "a4a4bc"),
        areas[4].Corner("rink", [26, 29, 703, 704], "f0faff c4e4f8 a8d0ec 90bce0 78a4cc 5078b0 3c5c94 2c4880", wallTop: "34508c", ambient: "9c9cc8", lamp: "ffe4b8").With("ffffffc0", 8, 0.1f, 0.06f, -0.25f),
        areas[5].Corner("chocolate", [32, 35]),
        areas[5].Corner("icing", [33, 36]),
        areas[6].Corner("gorgonzola", [38, 41], ambient: "a89c98"),
        areas[6].Corner("herbs", [39, 42], ambient: "9cb4a0"),
        areas[7].Corner("jam", [45, 47]),
        areas[7].Corner("cream", [44, 48]),
        areas[8].Corner("enamel", [50, 53]),
        areas[8].Corner("board", [51, 54]),
        areas[9].Corner("vanilla", [57, 59], ambient: "b29c80"),
        areas[9].Corner("sorbet", [56, 58]),
    ];

    // The looks of runs that belong to no area: side runs, the tower and the practice room. Later steps of side runs use some of the looks in the list above.
    private static readonly RoomTheme[] places =
    [
        Make("tower", "f6ecd8 e0d2c0 cfc0b4 b9aaa0 a59690 7a6a70 8a4a5c 5f3048", wallTop: "28285a", ambient: "a2989e", lamp: "ffe6b8", mood: 0).With("ffffff90", 5, 0.1f, 0.1f, 0.05f) with { dungeons = [900] },
        Make("vault", "ffe9a8 e8c268 d9b04e c79a40 b08238 6f5a3a 2f6a56 1d3d3a", wallTop: "1d3d3a", ambient: "b4b0a4", lamp: "ffe6a8", mood: 0).With("ffe07ac0", 6, 0.1f, 0.03f, 0.12f) with { dungeons = [711, 712, 721, 722] },
        Make("meadow", "ecd2a0 cda877 b89264 a37f57 8e6d4d 6b5040 43352f 2a3a2c", wallTop: "c08a3c", ambient: "ccccbc", lamp: "fff6d0", mood: 0).With("ffffffb0", 8, 0.12f, 0.3f, 0.1f) with { dungeons = [701, 702] },
        Make("gym", "f0d8b8 dcbc94 c8a47c b89068 a07c58 6a4a48 8a4a44 3a2c44", wallTop: "3a2c44", ambient: "c0b8be", lamp: "fff0d0", mood: 0),
    ];

    // The colours of the light in the dungeons of an area, from the second dungeon on. The last one, with the boss, is the reddest.
    private static readonly Color[] moods = [.. new[] { "3579a8", "3f9a72", "b0683a", "8f48a0", "b03a50" }.Select(Color.Parse)];

    private int[] dungeons = [];

    public Air? Air { get; private init; }

    /// <summary>The picture of the light that falls in from outside, through windows, leaves or the holes of a cheese.</summary>
    public Sprite? Shine => FindOwn("shine") is { } own ? Runtime.Current.Sprites.Find(own) : null;

    /// <summary>The picture that lies once on the floor of each room.</summary>
    public Sprite? Emblem => FindOwn("emblem") is { } own ? Runtime.Current.Sprites.Find(own) : null;

    /// <summary>The name of the area, also for a single dungeon within it.</summary>
    public string Area { get; private init; } = Name;

    private bool IsOnTable => Array.FindIndex(areas, area => area.Name == Area) >= RunPlace.FirstWorldAreas;

    /// <summary>The look of an area of the world map, counted from 1.</summary>
    public static RoomTheme OfArea(int area) => areas[Math.Clamp(area, 1, areas.Length) - 1];

    /// <summary>The look of a dungeon: its own, or that of its area.</summary>
    public static RoomTheme Of(RunPlace place) => corners.Concat(places).FirstOrDefault(own => own.dungeons.Contains(place.Dungeon)) ?? OfArea(place.Area);

    /// <summary>The look of the first lessons: cherry blossoms.</summary>
    public static RoomTheme OfLessons => corners[0];

    /// <summary>
    /// The look of the current run, for effects and objects that are not in the map of a room. Runs outside of all areas use the look of the first area.
    /// </summary>
    public static RoomTheme OfRun() => RunPlace.Current() is { IsInArea: true } place ? Of(place) : OfArea(1);

    /// <summary>The name of the music in the sound cues: that of the area, or "ride" for side runs.</summary>
    public static string TuneOf(in RunPlace place) => place.IsInArea ? OfArea(place.Area).Name : "ride";

    /// <summary>The look that the map of a room asks for by its property "theme".</summary>
    public static RoomTheme Of(TiledMap map) => corners.Concat(places).FirstOrDefault(place => place.Name == map.Properties.Text("theme"))
        ?? throw map.Properties.Fault("theme", $"there is no theme '{map.Properties.Text("theme")}'");

    /// <summary>Makes sprites in the stone of an area available by name, such as <c>dungeon/pillar@mine</c>.</summary>
    public static void AddLooks()
    {
        foreach (var theme in areas.Concat(corners).Concat(places))
            Runtime.Current.Sprites.AddLook(theme.Name, PlainStone, theme.Stone);
    }

    /// <summary>
    /// The sprite that an area uses for a thing. Areas may have their own drawing of it, and the areas on the breakfast table share
    /// some. Otherwise sprites of dungeons are recoloured in the area's stone, and all others stay the same.
    /// </summary>
    public string NameOf(string sprite)
    {
        var file = Path.GetFileName(sprite);
        var shared = $"dungeon/feast/{file}";
        return FindOwn(file) is { } own ? own
            : IsOnTable && Runtime.Current.Sprites.Has(shared) ? $"{shared}@{Name}"
            : sprite.StartsWith("dungeon/", StringComparison.Ordinal) ? $"{sprite}@{Name}" : sprite;
    }

    public Sprite? Find(string name) => Runtime.Current.Sprites.Find(NameOf(name));

    public Color AmbientIn(int dungeon)
    {
        var number = Math.Max(dungeon - 1, 0) % (moods.Length + 1);
        return number == 0 ? Ambient : Color.Lerp(Ambient, moods[number - 1], Mood);
    }

    private string? FindOwn(string file) =>
        new[] { Name, Area }.Select(place => $"dungeon/{place}/{file}").FirstOrDefault(Runtime.Current.Sprites.Has);

    private RoomTheme Corner(string name, int[] dungeons, string? ambient = null) =>
        this with { Name = name, Area = Name, Ambient = ambient == null ? Ambient : Color.Parse(ambient), dungeons = dungeons };

    private RoomTheme Corner(string name, int[] dungeons, string stone, string wallTop, string ambient, string lamp) =>
        Make(name, stone, wallTop, ambient, lamp, mood: 0.06f) with { Area = Name, dungeons = dungeons };

    // Adds floating particles: their colour, number, size, and speed in both directions.
    private RoomTheme With(string air, int count, float size, float x, float y) =>
        this with { Air = new Air(Color.Parse(air), count, size, new Vector2(x, y)) };

    private static RoomTheme Make(string name, string stone, string wallTop, string ambient, string lamp, float mood = 0.2f) =>
        new(name, stone, Color.Parse(wallTop), Color.Parse(ambient), Color.Parse(lamp), mood);
}
