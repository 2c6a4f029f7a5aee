/*
 * Finds the content folder once by walking up from the program's own folder until both marker
 * files are found.
 */
namespace Balance;

internal static class Content
{
    public static string Folder { get; } = Find();

    private static string Find()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
        {
            var content = Path.Combine(folder.FullName, "content");
            if (File.Exists(Path.Combine(content, "texts", "texts.tsv")) && File.Exists(Path.Combine(folder.FullName, "Kova.slnx")))
                return content;
        }
        // Thrown while Folder is initialized, so callers see a TypeInitializationException around
        // it.
        throw new DirectoryNotFoundException("The program does not stand in the repository");
    }
}
