namespace Engine.Storage;

/// <summary>Replaces a file in one step: whatever happens, the old content or the new one is there as a whole.</summary>
public static class WholeFile
{
    public static void Write(string path, Action<FileStream> write)
    {
        var next = path + ".new";
        using (var file = File.Create(next))
        {
            write(file);
            file.Flush(flushToDisk: true);   // otherwise a power failure after the renaming could leave an empty file
        }
        File.Move(next, path, overwrite: true);
    }
}
