using System.Reflection;
using NetArchTest.Rules;

namespace Game.Tests;

/// <summary>Who may use whom: the game above the framework and the services, all of them above the engine.</summary>
public class LayerTests
{
    private static readonly string[] Libraries = ["Microsoft.Xna", "nkast.Aether", "SkiaSharp", "Svg", "Microsoft.Data.Sqlite"];

    [TestCase("Engine", "Zantor", "Sdk", "Game", "Desktop")]
    [TestCase("Zantor", "Sdk", "Game", "Desktop")]
    [TestCase("Sdk", "Zantor", "Game", "Desktop")]
    [TestCase("Game", "Desktop")]
    public void A_layer_knows_only_those_below(string layer, params string[] above) =>
        Check(Types.InAssembly(Assembly.Load(layer)).ShouldNot().HaveDependencyOnAny(above).GetResult());

    [TestCase("Zantor")]
    [TestCase("Sdk")]
    [TestCase("Game")]
    public void Only_the_engine_uses_the_libraries_below_it(string layer) =>
        Check(Types.InAssembly(Assembly.Load(layer)).ShouldNot().HaveDependencyOnAny(Libraries).GetResult());

    private static void Check(TestResult result) =>
        Assert.That(result.FailingTypeNames ?? [], Is.Empty);
}
