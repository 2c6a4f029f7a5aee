using Engine.Storage;
using Zantor.Files;

namespace Game.Tests.Data;

/// <summary>Copies and reads the files that would be left if the power went now.</summary>
internal static class PowerCut
{
    /// <summary>Copies all files of the player that must survive a power cut, also while the game runs.</summary>
    public static TemporaryFolder Copy(string folder)
    {
        var copy = new TemporaryFolder();
        Copy(folder, copy.Path, hasCache: false);
        return copy;
    }

    /// <param name="folder">where the player's files lie</param>
    /// <param name="to">the new folder</param>
    /// <param name="hasCache">whether to copy the reports that wait to be sent as well, which only a power cut may destroy</param>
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

    // Whether only the running game may read this file.
    private static bool IsLock(string file) => Path.GetFileName(file) == "in-use" || Path.GetExtension(file) == ".lock";
}
