/*
 * Runs the whole conversion: it reads texts, tables and rooms, checks them against each other and
 * against the running game, and then writes the encrypted tables and the start texts. All steps
 * share one Faults list, which decides how far the run goes. Faults from reading skip the checks,
 * and any fault at all ends the run before a table is written.
 */
using System.Runtime;
using System.Text.Json;
using ContentBuilder.Checks;
using ContentBuilder.Checks.Rooms;
using Engine.Maps;
using Game.Start;
using Sdk.Ads.House.Commercials;
using Zantor;
using Zantor.Files;

namespace ContentBuilder;

/// <summary>
/// Converts the content from the form that people write to the one that the game reads, and checks it. The build calls it as
/// <c>ContentBuilder CONTENT OUTPUT</c>.
/// </summary>
internal static class Program
{
    /// <summary>
    /// Needs both paths, content first and output second. The exit code tells the build the result:
    /// 0 after writing, 1 after printing faults.
    /// </summary>
    private static int Main(string[] folders)
    {
        var (content, output) = (Path.GetFullPath(folders[0]), Path.GetFullPath(folders[1]));
        // The root must be set before StartProfile, which keeps its profile in that folder.
        ProfileOptimization.SetProfileRoot(output);
        ProfileOptimization.StartProfile("code");   // compiles in the background what the last build has needed
        var faults = new Faults();
        var texts = new TextList(Path.Combine(content, "texts", "texts.tsv"), faults);
        // Has to come before ReadTables and Check, which take the text table and the text keys
        // from this list.
        texts.Read();
        var (tables, rooms) = ReadTables(content, texts, faults);
        if (faults.Count == 0) // otherwise rules would fail only because a table is missing
            Check(content, tables, rooms, texts, faults);
        if (faults.Count > 0)
        {
            faults.Print();
            return 1;
        }
        var cipher = new AesText();
        foreach (var table in tables.Files)
            Write(Path.Combine(output, table.Key + ".txt"), cipher.Encrypt(FileUtil.ToText(table.Json)));
        Write(Path.Combine(output, "texts", "start.json"), StartTexts.Write(texts));
        return 0;
    }

    /// <summary>
    /// The checks share one game, which lives until the last of them is done. They only add to the
    /// faults and return nothing, so a failed check does not keep the later ones from running.
    /// </summary>
    private static void Check(string content, ContentTables tables, IReadOnlyList<TiledMap> rooms, TextList texts, Faults faults)
    {
        using var game = new PlayedGame(content, faults);
        var keys = new ContentKeys(content, tables, texts.Keys, game);
        var code = new CodeWords(typeof(Framework).Assembly, typeof(GameAssets).Assembly);
        new ContentCheck(tables, keys, faults).Run();
        new RoomMapCheck(game, tables, keys, code, faults).Check(rooms);
        new Layouts(game, keys, code, faults).Check(Path.Combine(content, "layouts"));
        new Worlds(game, keys).Check(Path.Combine(content, "worlds"));
        new Sounds(game, keys, code, faults).Check(Path.Combine(content, "sounds"));
        Drawings.Check(Path.Combine(content, "sprites"), faults);
        foreach (var name in Commercial.Names())
            game.Try(Path.Combine(content, "commercials", name + ".txt"), () => Commercial.Build(name));
        // The cast gives the four methods a common type without calling them, so each one starts
        // inside game.Try.
        foreach (var settings in (Func<Task>[])[Configs.Init, FixedStages.Init, Fonts.Init, Materials.Init])
            game.Try(Path.Combine(content, "settings"), () => game.Runtime.Run(settings()));
        foreach (var file in Directory.GetFiles(Path.Combine(content, "settings"), "*.json"))
            CheckJson(file, faults);
        new CodeKeys(game, code, faults).Check();
    }

    /// <summary>
    /// Checks the syntax only. The default options apply, so comments and trailing commas are
    /// faults here, though JsonTables accepts them.
    /// </summary>
    private static void CheckJson(string file, Faults faults)
    {
        try
        {
            using var json = JsonDocument.Parse(File.ReadAllText(file));
        }
        catch (JsonException exception)
        {
            // The message ends with its own "LineNumber: …", counted from 0. That part is cut off
            // because the place already gives the line, counted from 1.
            faults.Add(new Place(file, (int)(exception.LineNumber ?? 0) + 1), exception.Message.Split(" LineNumber:")[0]);
        }
    }

    /// <summary>
    /// The order matters: the rooms need the dungeon rows, so the written tables are added first,
    /// and the tables made from the rooms come last.
    /// </summary>
    private static (ContentTables Tables, IReadOnlyList<TiledMap> Rooms) ReadTables(string content, TextList texts, Faults faults)
    {
        var tables = new ContentTables();
        tables.Add(texts.ToTable("Table/Text"));

        var written = new JsonTables(Path.Combine(content, "tables"), faults);
        // A key may be listed for more than one row type, and ContentTables.Add throws on a key
        // that it already has, hence Distinct.
        foreach (var key in TableCatalogue.Files.Select(file => file.Key).Distinct().Where(key => key != "Table/Text" && !RoomMaps.Makes(key)))
            tables.Add(written.Read(key));

        var dungeons = tables.Get<RowDungeon>().Select(entry => entry.Row).ToList();
        var rooms = new RoomMaps(Path.Combine(content, "rooms"), dungeons, faults);
        foreach (var table in rooms.Read())
            tables.Add(table);
        return (tables, rooms.Maps);
    }

    /// <summary>Writes a file only if its content has changed.</summary>
    private static void Write(string file, string text)
    {
        // An unchanged file is not touched, so it keeps its time of writing.
        if (File.Exists(file) && File.ReadAllText(file) == text)
            return;
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }
}
