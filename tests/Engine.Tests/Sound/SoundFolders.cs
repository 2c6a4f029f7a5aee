namespace Engine.Tests.Sound;

internal static class SoundFolders
{
    private static readonly string root = FindRoot();

    /// <summary>Small recipes, with what they should sound like in expected.json.</summary>
    public static string Samples { get; } = Path.Combine(root, "tests", "Engine.Tests", "Sound", "sounds");

    public static string Content { get; } = Path.Combine(root, "content");

    private static string FindRoot()
    {
        var folder = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(folder, "Kova.slnx")))
            folder = Path.GetDirectoryName(folder) ?? throw new DirectoryNotFoundException("The tests run outside the repository");
        return folder;
    }
}
