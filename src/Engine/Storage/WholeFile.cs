namespace Engine.Storage;

/// <summary>Replaces a file so that its name stands for a whole one at every moment, also when the power fails.</summary>
public static class WholeFile
{
    public static void Write(string path, Action<FileStream> write)
    {
        var next = path + ".new";
        using (var file = File.Create(next))
        {
            write(file);
            file.Flush(flushToDisk: true);   // or the name could be on the disk before what belongs to it
        }
        File.Move(next, path, overwrite: true);
    }
}
