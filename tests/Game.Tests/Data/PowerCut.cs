using Engine.Storage;
using Zantor.Files;

namespace Game.Tests.Data;

/// <summary>Shows what the next start would find if the power went now.</summary>
internal static class PowerCut
{
    /// <summary>All files of the player as they lie on the disk, also of a running game; not those that may be lost.</summary>
    public static TemporaryFolder Copy(string folder)
    {
        var copy = new TemporaryFolder();
        Copy(folder, copy.Path, hasCache: false);
        return copy;
    }

    /// <param name="folder">where the player's files lie</param>
    /// <param name="to">where they are copied to</param>
    /// <param name="hasCache">also what waits there to be sent: only a power cut may take it</param>
    public static void Copy(string folder, string to, bool hasCache = true)
    {
        foreach (var file in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories).Where(file => !IsLock(file) && (hasCache || !file.Contains("/cache/", StringComparison.Ordinal))))
        {
            var target = Path.Combine(to, Path.GetRelativePath(folder, file));
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);
            File.Copy(file, target);
        }
    }

    public static UserData ReadSave(string folder)
    {
        using var copy = new TemporaryFolder();
        foreach (var file in Directory.GetFiles(Path.Combine(folder, "profiles", "main"), "settings.db*"))
            File.Copy(file, Path.Combine(copy.Path, Path.GetFileName(file)));
        using var settings = new Settings(copy.Path, Assert.Fail);
        return SaveText.Read(new AesText().Decrypt(settings.GetText(new LocalSave().SaveKey)));
    }

    // Nobody else may read them while the game runs.
    private static bool IsLock(string file) => Path.GetFileName(file) == "in-use" || Path.GetExtension(file) == ".lock";
}
