using System.Globalization;
using System.Xml;

namespace ContentBuilder.Sources;

/// <summary>
/// Makes the rows of the rooms from the properties of their maps: one for each stage that may draw the room. The ids hold
/// the number of the map, so that a saved run finds its rooms again.
/// </summary>
internal sealed class RoomMaps(string folder, IReadOnlyList<RowDungeon> dungeons, Faults faults)
{
    private const int MapFactor = 100000;
    private const int DungeonFactor = 20;
    private const int Chance = 10;
    private const int ChanceOfNewThing = 30;
    private const string Nothing = "None";
    private const string PlacedByHand = "Table/Room6"; // also what only the tutorial draws

    private readonly Dictionary<string, RowWriter<RowRoom>> files =
        TableCatalogue.Files.Where(file => file.RowType == typeof(RowRoom)).ToDictionary(file => file.Key, _ => new RowWriter<RowRoom>());
    private readonly Dictionary<int, string> numbers = [];

    public static bool Makes(string key) => TableCatalogue.Files.Any(file => file.Key == key && file.RowType == typeof(RowRoom));

    public IEnumerable<SourceTable> Read()
    {
        foreach (var file in Directory.GetFiles(folder, "*.tmx").Order(StringComparer.Ordinal))
        {
            try
            {
                Add(new Map(file));
            }
            catch (Exception exception) when (exception is FormatException or ArgumentException or KeyNotFoundException or XmlException)
            {
                faults.Add(new Place(file, 1), exception.Message);
            }
        }
        return files.Select(file => file.Value.Finish(file.Key));
    }

    private void Add(Map map)
    {
        var number = int.Parse(map["number"], CultureInfo.InvariantCulture);
        if (!numbers.TryAdd(number, map.Name))
            throw new FormatException($"number {number} belongs to {numbers[number]} already");
        var room = new RowRoom
        {
            Id = number * MapFactor,
            Tutorial = map.Find("Tutorial") == "true",
            Category = Enum.Parse<RoomCategory>(map["Category"]),
            RoomType = Enum.Parse<RoomType>(map["RoomType"]),
            Difficult = Enum.Parse<RoomDifficult>(map.Find("Difficult") ?? nameof(RoomDifficult.Common)),
            Chance = Chance,
            Room = map.Name,
            Design1 = map.Name + "/design",
            Design2 = Nothing,
            Design3 = Nothing,
            Design4 = Nothing,
            Design5 = Nothing,
        };
        if (map.Find("dungeons") is not { } places)
        {
            files[PlacedByHand].Add(room with { Fixed = true }, map.Place);
            return;
        }
        var shownIn = int.Parse(map.Find("shows") ?? "0", CultureInfo.InvariantCulture);
        foreach (var id in NumberList.Read(places))
        {
            var dungeon = dungeons.FirstOrDefault(row => row.Id == id);
            if (!dungeon.IsValid())
                throw new FormatException($"dungeons: there is no dungeon {id}");
            foreach (var stage in StagesOf(dungeon, map["stages"]))
            {
                files[FileOf(dungeon, room)].Add(
                    room with
                    {
                        Id = room.Id + (DungeonFactor * id) + stage,
                        Dungeon = id,
                        Stage = stage == 0 ? 0 : dungeon.StartStage + stage - 1,
                        Chance = shownIn == id ? ChanceOfNewThing : Chance,
                    },
                    map.Place);
            }
        }
    }

    /// <summary>The numbers of the stages, from 1; 0 is the lobby of a tower.</summary>
    private static IEnumerable<int> StagesOf(RowDungeon dungeon, string stages)
    {
        var last = dungeon.EndStage - dungeon.StartStage + 1;
        return stages switch
        {
            "all" => Enumerable.Range(1, last),
            "last" => [last],
            "not last" => Enumerable.Range(1, last - 1),
            "from 2" => Enumerable.Range(2, last - 1),
            _ => NumberList.Read(stages),
        };
    }

    private static string FileOf(RowDungeon dungeon, RowRoom room) => dungeon.DungeonType switch
    {
        DungeonType.Sub => "Table/SubRoom",
        DungeonType.Roguelike => "Table/RoguelikeRoom",
        _ when room.Tutorial => PlacedByHand,
        _ => dungeon.Area % 5 is 1 ? "Table/Room" : $"Table/Room{((dungeon.Area - 1) % 5) + 1}",
    };

    /// <summary>The properties of a map; the rest of the file is left unread.</summary>
    private sealed class Map
    {
        private readonly Dictionary<string, string> properties = [];

        public Map(string file)
        {
            Place = new Place(file, 1);
            using var reader = XmlReader.Create(file);
            reader.ReadToFollowing("properties");
            using var list = reader.ReadSubtree();
            while (list.ReadToFollowing("property"))
                properties.Add(list.GetAttribute("name")!, list.GetAttribute("value") ?? "");
        }

        public Place Place { get; }

        public string Name => Path.GetFileNameWithoutExtension(Place.File);

        public string this[string name] => Find(name) ?? throw new KeyNotFoundException($"the map has no property '{name}'");

        public string? Find(string name) => properties.GetValueOrDefault(name);
    }
}
