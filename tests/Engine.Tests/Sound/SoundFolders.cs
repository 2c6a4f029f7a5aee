namespace Engine.Tests.Sound;

internal static class SoundFolders
{
    private static readonly string root = FindRoot();

    /// <summary>The folder with small recipes, and with expected.json, which says how they should sound.</summary>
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
