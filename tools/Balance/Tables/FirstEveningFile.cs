using System.Text.Json;
using System.Text.Json.Serialization;
using System.Xml.Linq;

namespace Balance.Tables;

/// <summary>Writes the planned stages in the form that the game reads: one for each number of runs with which a player may come there.</summary>
internal static class FirstEveningFile
{
    private const int RunsBefore = 1; // the run of the tutorial counts too

    private static readonly JsonSerializerOptions format = new() { IncludeFields = true, DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingDefault };

    private static readonly int[] onTheWheel = [2101, 2201, 2302, 2402, 2103];

    /// <summary>Writes the file; true when it has changed.</summary>
    public static bool Write()
    {
        var plans = FirstEvening.All.SelectMany(plan => Enumerable.Range(RunsBefore + plan.Dungeon, FirstEvening.Retries + 1).Select(entries => (Plan: plan, Entries: entries))).ToList();
        var stages = plans.Select(visit => JsonSerializer.Serialize(Stage(visit.Plan, visit.Entries), format));
        var weapons = plans.Where(visit => visit.Plan.Stage == 1).Select(visit => JsonSerializer.Serialize(Gun(visit.Plan, visit.Entries), format));
        var text = $$"""
            {
              "stages": [
                {{string.Join(",\n    ", stages)}}
              ],
              "weapons": [
                {{string.Join(",\n    ", weapons)}}
              ]
            }

            """;
        var path = Path.Combine(Content.Folder, "settings", "FixedStages.json");
        if (File.ReadAllText(path) == text)
            return false;
        File.WriteAllText(path, text);
        return true;
    }

    private static FixedStages.Stage Stage(FirstEvening plan, int entries)
    {
        var rows = plan.Map.Split('\n').Select(row => row.Split(' ', StringSplitOptions.RemoveEmptyEntries)).ToArray();
        var rooms = rows.SelectMany((row, y) => row.Select((name, x) => (Name: name, X: x, Y: y))).Where(room => room.Name != ".").ToList();
        return new FixedStages.Stage
        {
            dungeonId = plan.Dungeon,
            stageId = DungeonTables.Stage(plan.Dungeon, plan.Stage),
            enterDungeonCount = entries,
            sizeX = rows.Max(row => row.Length),
            sizeY = rows.Length,
            rooms = [.. rooms.Select(room => new FixedStages.Room { roomId = RoomId(room.Name, plan), x = room.X, y = room.Y })],
            links = [.. rooms.SelectMany(room => rooms.Where(next => (next.X - room.X, next.Y - room.Y) is (1, 0) or (0, 1))
                .Select(next => new FixedStages.Link { fromX = room.X, fromY = room.Y, toX = next.X, toY = next.Y }))],
        };
    }

    private static FixedStages.Weapon Gun(FirstEvening plan, int entries)
    {
        var others = onTheWheel.Where(gun => gun != plan.Gun).ToArray();
        return new FixedStages.Weapon
        {
            dungeonId = plan.Dungeon,
            stageId = DungeonTables.Stage(plan.Dungeon, plan.Stage),
            enterDungeonCount = entries,
            succeedWeaponId = plan.Gun,
            failedWeaponId1 = others[0],
            failedWeaponId2 = others[1],
            failedWeaponId3 = others[2],
            failedWeaponId4 = others[3],
        };
    }

    // The id of a room is made of the numbers of its map, dungeon and stage.
    private static int RoomId(string name, FirstEvening plan)
    {
        var map = XDocument.Parse(File.ReadAllText(Path.Combine(Content.Folder, "rooms", $"crypts-{name}.tmx"))).Root!;
        var number = map.Element("properties")!.Elements().First(property => (string?)property.Attribute("name") == "number");
        return (100000 * (int)number.Attribute("value")!) + (20 * plan.Dungeon) + plan.Stage;
    }
}
