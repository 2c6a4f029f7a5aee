using System.Reflection;
using Game.Start;
using NetArchTest.Rules;

namespace Game.Tests;

/// <summary>Who may use whom: the game above the framework and the services, all of them above the engine.</summary>
public class LayerTests
{
    private static readonly string[] Libraries = ["Microsoft.Xna", "SkiaSharp", "Microsoft.Data.Sqlite", "Tmds.DBus"];

    // Of src/Game, from top to bottom: who stands higher may use what is lower.
    private static readonly string[] Folders =
    [
        "Start", "Rooms",
        "UI.Pages", "UI.Lobby", "UI.Mail", "UI.Ranking", "UI.Relics", "UI.Summons", "UI.Choices", "UI.Battle", "UI.Results", "UI.Weapons", "UI.Trials",
        "UI.Quest", "UI.Gear", "UI.Start", "UI.Settings", "UI.Rooms", "UI.Store", "UI.Items", "UI.Widgets", "UI.Common", "UI",
        "Play", "Places", "Cameras", "Fights", "Stats", "Services", "Sound", "Data", "Platform", "Tables",
    ];

    [TestCase("Engine", "Zantor", "Sdk", "Game", "Desktop")]
    [TestCase("Zantor", "Sdk", "Game", "Desktop")]
    [TestCase("Sdk", "Zantor", "Game", "Desktop")]
    [TestCase("Game", "Testers", "Desktop")]
    [TestCase("Testers", "Zantor", "Game", "Desktop")]
    public void A_layer_knows_only_those_below(string layer, params string[] above) =>
        Check(Types.InAssembly(Assembly.Load(layer)).ShouldNot().HaveDependencyOnAny(above).GetResult());

    [TestCase("Zantor")]
    [TestCase("Sdk")]
    [TestCase("Game")]
    public void Only_the_engine_uses_the_libraries_below_it(string layer) =>
        Check(Types.InAssembly(Assembly.Load(layer)).ShouldNot().HaveDependencyOnAny(Libraries).GetResult());

    [Test]
    public void The_folders_of_the_game_know_only_those_below()
    {
        var upward = ClassReferences.Read(typeof(GameFramework).Assembly.Location)
            .Where(pair => LayerOf(pair.User) > LayerOf(pair.Used))
            .Select(pair => $"{pair.User} > {pair.Used}".Replace("Game.", ""))
            .Distinct().Order();
        Assert.That(upward, Is.Empty,
            $"Classes use what stands above them. From top to bottom the folders are {string.Join(", ", Folders)}. "
            + "Let the lower class raise an event that the upper one listens to, or move one of the two (docs/architecture.md)");
    }

    // Constants and names of classes leave no trace in the assembly, but a file that has them names their folder.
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

    private static int LayerOf(string type)
    {
        // "UI" itself is for what lies in none of its folders.
        var layer = Array.FindIndex(Folders, folder => folder == "UI"
            ? type.StartsWith("Game.UI", StringComparison.Ordinal) && type.LastIndexOf('.') <= "Game.UI".Length
            : $"{type}.".StartsWith($"Game.{folder}.", StringComparison.Ordinal));
        Assert.That(layer, Is.Not.Negative, $"{type} lies in no folder of the list");
        return layer;
    }

    private static void Check(TestResult result) =>
        Assert.That(result.FailingTypeNames ?? [], Is.Empty);
}
