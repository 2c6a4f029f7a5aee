namespace Engine.Tests.Sound;

internal static class SoundFolders
{
    /// <summary>The folder with the sounds of the game.</summary>
    public static string Game { get; } = Path.Combine(new RuntimeOptions().ContentFolder, "sounds");

    /// <summary>The folder with small recipes, and with expected.json, which says how they should sound.</summary>
    public static string Samples { get; } = Path.GetFullPath(Path.Combine(Game, "..", "..", "tests", "Engine.Tests", "Sound", "sounds"));
}
