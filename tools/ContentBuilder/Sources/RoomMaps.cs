/*
 * Turns a folder of map files into the rows of the room tables. Read loads all maps first, then
 * passes each to Add, which checks the number, builds one template row and copies it for each
 * dungeon and stage into the writer that FileOf names. A FormatException in either pass becomes a
 * fault of that file and the loop goes on. The tables are returned as a lazy sequence that closes
 * the writers, so call Read once and enumerate its result once.
 */
using Engine.Maps;

namespace ContentBuilder.Sources;

/// <summary>
/// Reads the maps of the rooms and makes table rows from their properties: one for each stage in which the room can appear. The id of a row
/// contains the number of the map, so that a saved run finds its rooms again.
/// </summary>
internal sealed class RoomMaps(string folder, IReadOnlyList<RowDungeon> dungeons, Faults faults)
{
    /// <summary>
    /// Row ids are number * 100000 + dungeon * 20 + stage, so map 12 in dungeon 3 at stage 2 gets
    /// 1200062. They stay distinct while the stage is below 20 and the rest after the map's part is
    /// below 100000.
    /// </summary>
    private const int MapFactor = 100000;
    private const int DungeonFactor = 20;
    private const int Chance = 10;
    private const int ChanceOfNewThing = 100; // high, so that nearly every run shows what is new in its dungeon
    private const string Nothing = "None";
    private const string PlacedByHand = "Table/Room6"; // rooms that are never drawn by chance, except in the tutorial

    /// <summary>
    /// FileOf must name one of these keys; any other ends in a KeyNotFoundException, which Try does
    /// not catch.
    /// </summary>
    private readonly Dictionary<string, RowWriter<RowRoom>> files =
        TableCatalogue.Files.Where(file => file.RowType == typeof(RowRoom)).ToDictionary(file => file.Key, _ => new RowWriter<RowRoom>());
    private readonly Dictionary<int, string> numbers = [];
    private readonly List<TiledMap> maps = [];

    public IReadOnlyList<TiledMap> Maps => maps;

    public static bool Makes(string key) => TableCatalogue.Files.Any(file => file.Key == key && file.RowType == typeof(RowRoom));

    public IEnumerable<SourceTable> Read()
    {
        foreach (var file in Directory.GetFiles(folder, "*.tmx").Order(StringComparer.Ordinal))
            Try(file, () => maps.Add(TiledMap.Read(file)));
        foreach (var map in maps)
            Try(map.Path, () => Add(map, map.Properties));
        return files.Select(file => file.Value.Finish(file.Key));

        void Try(string file, Action read)
        {
            try
            {
                read();
            }
            catch (FormatException exception)
            {
                faults.Add(file, exception.Message);
            }
        }
    }

    /// <summary>
    /// Looks at every loaded map, which is why Read adds no rows until all maps are in.
    /// </summary>
    private int NextNumber => maps.Max(map => map.Properties.Whole("number")) + 1;

    private void Add(TiledMap map, MapProperties properties)
    {
        var (number, place) = (properties.Whole("number"), new Place(map.Path, 1));
        if (number <= 0)
            throw properties.Fault("number", $"every map has one of its own; {NextNumber} is free");
        // Maps come in ordinal order of their paths, so the first keeps the number and a later one
        // with the same number gives no rows.
        if (!numbers.TryAdd(number, map.Name))
            throw properties.Fault("number", $"{numbers[number]} has {number} too; {NextNumber} is free for the newer of them");
        var room = new RowRoom
        {
            Id = number * MapFactor,
            Tutorial = properties.Flag("Tutorial"),
            Category = properties.Choice<RoomCategory>("Category"),
            RoomType = properties.Choice<RoomType>("RoomType"),
            Difficult = RoomDifficult.Common,
            Chance = Chance,
            Room = map.Name,
            Design1 = map.Name + "/design",
            Design2 = Nothing,
            Design3 = Nothing,
            Design4 = Nothing,
            Design5 = Nothing,
        };
        // Such a map gives a single row, whose id has no part for dungeon or stage: 1200000 for
        // map 12.
        if (!properties.Has("dungeons"))
        {
            files[PlacedByHand].Add(room with { Fixed = true }, place);
            return;
        }
        var shownIn = properties.Whole("shows");
        foreach (var id in NumberList.Read(properties, "dungeons"))
        {
            var dungeon = dungeons.FirstOrDefault(row => row.Id == id);
            if (!dungeon.IsValid())
                throw properties.Fault("dungeons", $"there is no dungeon {id}");
            foreach (var stage in StagesOf(dungeon, properties))
            {
                // The id keeps the stage as counted within the dungeon, but Stage counts on from
                // StartStage: with StartStage 11, stage 3 is written as 13.
                files[FileOf(dungeon, room)].Add(
                    room with
                    {
                        Id = room.Id + (DungeonFactor * id) + stage,
                        Dungeon = id,
                        Stage = stage == 0 ? 0 : dungeon.StartStage + stage - 1,
                        Chance = shownIn == id ? ChanceOfNewThing : Chance,
                    },
                    place);
            }
        }
    }

    /// <summary>The stages in which the room can appear, from 1; 0 is the lobby of a tower.</summary>
    private static IEnumerable<int> StagesOf(RowDungeon dungeon, MapProperties properties)
    {
        // For stages 11 to 15 this is 5. "not last" then gives 1 to 4 and "from 2" gives 2 to 5,
        // as the second argument of Range is a count. With a single stage both give nothing. The
        // lobby, 0, comes only from a written list.
        var last = dungeon.EndStage - dungeon.StartStage + 1;
        return properties.Text("stages") switch
        {
            "all" => Enumerable.Range(1, last),
            "last" => [last],
            "not last" => Enumerable.Range(1, last - 1),
            "from 2" => Enumerable.Range(2, last - 1),
            _ when NumberList.Read(properties, "stages") is { Count: > 0 } listed => listed,
            _ => throw properties.Fault("stages", "names no stage"),
        };
    }

    /// <summary>
    /// Area 6 goes to Table/Room, 7 to Table/Room2 and 10 to Table/Room5. The dungeon type is
    /// tested first, so a tutorial room in a Sub dungeon still goes to Table/SubRoom.
    /// </summary>
    private static string FileOf(RowDungeon dungeon, RowRoom room) => dungeon.DungeonType switch
    {
        DungeonType.Sub => "Table/SubRoom",
        DungeonType.Roguelike => "Table/RoguelikeRoom",
        _ when room.Tutorial => PlacedByHand,
        _ => dungeon.Area % 5 is 1 ? "Table/Room" : $"Table/Room{((dungeon.Area - 1) % 5) + 1}",
    };
}
