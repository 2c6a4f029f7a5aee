using System.Reflection;
using Game.Start;

namespace Game.Tests;

/// <summary>Checks which code uses which: the game may use the framework and the services, and all of them the engine, but never the other way round.</summary>
public class LayerTests
{
    private static readonly string[] libraries = ["MonoGame.Framework", "SkiaSharp", "Microsoft.Data.Sqlite"];

    // The folders of src/Game from top to bottom. A folder may use those below it.
    private static readonly string[] folders =
    [
        "Start", "Rooms",
        "UI.Pages", "UI.Lobby", "UI.Mail", "UI.Ranking", "UI.Relics", "UI.Summons", "UI.Choices", "UI.Battle", "UI.Results", "UI.Weapons", "UI.Tower",
        "UI.Quest", "UI.Gear", "UI.Start", "UI.Settings", "UI.Rooms", "UI.Store", "UI.Items", "UI.Widgets", "UI.Common", "UI",
        "Play", "Places", "Cameras", "Fights", "Stats", "Services", "Sound", "Data", "Platform", "Tables",
    ];

    // Folders whose own folders are parts of one thing, and may use each other.
    private static readonly string[] knots = ["Game.Data", "Game.Fights", "Game.UI.Lobby"];

    // Of all other references the build says by itself that they lead in a circle.
    [TestCase("Zantor", "Sdk")]
    [TestCase("Sdk", "Zantor")]
    [TestCase("Game", "Testers")]
    [TestCase("Testers", "Zantor", "Game")]
    public void A_layer_knows_only_those_below(string layer, params string[] above) =>
        Assert.That(FindUsed(layer), Has.None.AnyOf(above));

    [TestCase("Zantor")]
    [TestCase("Sdk")]
    [TestCase("Game")]
    public void Only_the_engine_uses_the_libraries_below_it(string layer) =>
        Assert.That(FindUsed(layer), Has.None.AnyOf(libraries));

    [Test]
    public void The_folders_of_the_game_know_only_those_below()
    {
        var upward = ClassReferences.Read(typeof(GameFramework).Assembly.Location)
            .Where(pair => LayerOf(pair.User) > LayerOf(pair.Used))
            .Select(pair => $"{pair.User} > {pair.Used}".Replace("Game.", ""))
            .Distinct().Order();
        Assert.That(upward, Is.Empty,
            $"Classes use what stands above them. From top to bottom the folders are {string.Join(", ", folders)}. "
            + "Let the lower class raise an event that the upper one listens to, or move one of the two (docs/architecture.md)");
    }

    [Test]
    public void Of_folders_side_by_side_none_uses_one_that_uses_it()
    {
        var uses = new[] { "Engine", "Zantor", "Sdk", "Game" }
            .SelectMany(layer => ClassReferences.Read(Assembly.Load(layer).Location)).Select(pair => (Classes: pair, Folders: SideBySide(pair)))
            .Where(use => use.Folders.User != null && !knots.Contains(use.Folders.User[..use.Folders.User.LastIndexOf('.')])).ToList();
        for (var before = 0; before != uses.Count;)
        {
            before = uses.Count;
            var (users, used) = (uses.Select(use => use.Folders.User).ToHashSet(), uses.Select(use => use.Folders.Used).ToHashSet());
            uses = uses.FindAll(use => users.Contains(use.Folders.Used) && used.Contains(use.Folders.User));   // removes those that cannot be part of a circle
        }
        Assert.That(uses.Select(use => use.Classes), Is.Empty, "They stand in a circle. Move what both need to a folder below, or let the lower one raise an event");
    }

    // Constants and names of classes leave no trace in the assembly. But a file that uses them names their folder at its top.
    [Test]
    public void No_file_of_the_game_names_a_folder_above_its_own()
    {
        var game = Path.GetFullPath(Path.Combine(new RuntimeOptions().ContentFolder, "../src/Game"));
        var upward =
            from file in Directory.EnumerateFiles(game, "*.cs", SearchOption.AllDirectories)
            let user = Path.GetRelativePath(game, file)[..^3].Replace(Path.DirectorySeparatorChar, '.')
            from line in File.ReadLines(file).TakeWhile(line => !line.StartsWith("namespace", StringComparison.Ordinal))
            where line.Contains(" Game.", StringComparison.Ordinal)
            let used = line[(line.IndexOf(" Game.", StringComparison.Ordinal) + 1)..].Split(';')[0]
            where LayerOf($"Game.{user}") > LayerOf(used)
            select $"{user}: {line}";
        Assert.That(upward, Is.Empty);
    }

    // The two folders side by side that contain the classes; none when one folder lies within the other.
    private static (string User, string Used) SideBySide((string User, string Used) pair)
    {
        var (user, used) = (pair.User.Split('.')[..^1], pair.Used.Split('.')[..^1]);
        var depth = user.Zip(used).TakeWhile(both => both.First == both.Second).Count() + 1;
        return depth > user.Length || depth > used.Length ? default : (string.Join('.', user[..depth]), string.Join('.', used[..depth]));
    }

    private static int LayerOf(string type)
    {
        // The entry "UI" stands for files directly in that folder.
        var layer = Array.FindIndex(folders, folder => folder == "UI"
            ? type.StartsWith("Game.UI", StringComparison.Ordinal) && type.LastIndexOf('.') <= "Game.UI".Length
            : $"{type}.".StartsWith($"Game.{folder}.", StringComparison.Ordinal));
        Assert.That(layer, Is.Not.Negative, $"{type} lies in no folder of the list");
        return layer;
    }

    // The compiler notes only those assemblies of which something is used.
    private static IEnumerable<string?> FindUsed(string layer) => Assembly.Load(layer).GetReferencedAssemblies().Select(used => used.Name);
}
