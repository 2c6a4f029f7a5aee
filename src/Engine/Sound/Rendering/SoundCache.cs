using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;
using Engine.Storage;

namespace Engine.Sound.Rendering;

/// <summary>
/// Keeps rendered clips on disk, so that the next start only has to read them: all effects in one file, each tune in its own. A file is
/// valid only for the recipes and the program version that it was made with.
/// </summary>
/// <param name="folder">for files that may be deleted at any time; null to keep none</param>
internal sealed class SoundCache(string? folder)
{
    /// <summary>The most tunes on disk: as many as are heard in an evening. Each takes about 20 MB.</summary>
    private const int TunesKept = 8;

    private const int HeaderBytes = 2 * SHA256.HashSizeInBytes;

    /// <summary>Reads clips that were stored together; null when they have to be rendered.</summary>
    /// <param name="name">under which the clips were stored</param>
    /// <param name="recipes">the files that the clips were rendered from</param>
    public IReadOnlyList<SoundClip>? Read(string name, IEnumerable<string> recipes)
    {
        if (folder == null || !File.Exists(PathOf(name)))
            return null;
        try
        {
            using var file = File.OpenRead(PathOf(name));
            using var reader = new BinaryReader(file);
            if (!reader.ReadBytes(SHA256.HashSizeInBytes).SequenceEqual(KeyOf(recipes)) || !reader.ReadBytes(SHA256.HashSizeInBytes).SequenceEqual(SumUp(file)))
                return null;
            File.SetLastWriteTimeUtc(PathOf(name), DateTime.UtcNow);   // so that the tune not played for the longest time is deleted first
            return [.. Enumerable.Range(0, reader.ReadInt32()).Select(_ => ReadClip(reader))];
        }
        catch (Exception error) when (error is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            return null;   // an unreadable file counts as missing
        }
    }

    public void Write(string name, IEnumerable<string> recipes, IReadOnlyCollection<(SoundClip Clip, Take[] Takes)> clips)
    {
        if (folder == null || !DiskRoom.IsForCaches(folder) || clips.Any(clip => clip.Takes.Length == 0))
            return;   // a clip that cannot be rendered is not stored, so that the fault is reported again at the next start
        try
        {
            WholeFile.Write(PathOf(name), file =>
            {
                using var writer = new BinaryWriter(file, Encoding.UTF8, leaveOpen: true);
                writer.Write(new byte[HeaderBytes]);
                writer.Write(clips.Count);
                foreach (var (clip, takes) in clips)
                    WriteClip(writer, clip, takes);
                file.Position = HeaderBytes;
                var sum = SumUp(file);
                file.Position = 0;
                writer.Write(KeyOf(recipes));
                writer.Write(sum);
            });
            foreach (var old in new DirectoryInfo(folder).GetFiles("music-*.sound").OrderByDescending(file => file.LastWriteTimeUtc).Skip(TunesKept))
                old.Delete();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"Rendered sounds are not kept: {error.Message}");
        }
    }

    private static SoundClip ReadClip(BinaryReader reader)
    {
        var (name, loops, isSeries, isTune, isInFront) = (reader.ReadString(), reader.ReadBoolean(), reader.ReadBoolean(), reader.ReadBoolean(), reader.ReadBoolean());
        var layers = Enumerable.Range(0, reader.ReadInt32()).Select(_ => reader.ReadString()).ToArray();
        var takes = Enumerable.Range(0, reader.ReadInt32()).Select(_ => ReadTake(reader)).ToArray();
        return new SoundClip(name, null)
        {
            TakeCount = takes.Length,
            Loops = loops,
            IsSeries = isSeries,
            IsTune = isTune,
            IsInFront = isInFront,
            Layers = layers,
            LongestLength = takes.Max(take => take.Length),
            Takes = takes,
        };
    }

    private static void WriteClip(BinaryWriter writer, SoundClip clip, Take[] takes)
    {
        writer.Write(clip.Name);
        writer.Write(clip.Loops);
        writer.Write(clip.IsSeries);
        writer.Write(clip.IsTune);
        writer.Write(clip.IsInFront);
        writer.Write(clip.Layers.Count);
        foreach (var layer in clip.Layers)
            writer.Write(layer);
        writer.Write(takes.Length);
        foreach (var take in takes)
        {
            writer.Write(take.Channels);
            writer.Write(take.Layers.Length);
            writer.Write(take.Layers[0].Length);
            foreach (var layer in take.Layers)
                writer.Write(MemoryMarshal.AsBytes(layer.AsSpan()));
        }
    }

    private static Take ReadTake(BinaryReader reader)
    {
        var (channels, layers, length) = (reader.ReadInt32(), reader.ReadInt32(), reader.ReadInt32());
        if (channels is not (1 or 2) || layers < 1 || length < 0 || (long)layers * length * sizeof(short) > reader.BaseStream.Length)
            throw new InvalidDataException();
        var samples = new short[layers][];
        for (var i = 0; i < layers; i++)
        {
            samples[i] = Take.Allocate(length);
            reader.BaseStream.ReadExactly(MemoryMarshal.AsBytes(samples[i].AsSpan()));
        }
        return new Take(samples, channels);
    }

    // The checksum of everything that follows in the file.
    private static byte[] SumUp(FileStream file)
    {
        var start = file.Position;
        var sum = SHA256.HashData(file);
        file.Position = start;
        return sum;
    }

    private static byte[] KeyOf(IEnumerable<string> recipes)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        hash.AppendData(typeof(SoundCache).Module.ModuleVersionId.ToByteArray());
        foreach (var file in recipes)
        {
            hash.AppendData(Encoding.UTF8.GetBytes(Path.GetFileName(file)));
            hash.AppendData(File.ReadAllBytes(file));
        }
        return hash.GetHashAndReset();
    }

    private string PathOf(string name) => Path.Combine(folder!, name.Replace('/', '-') + ".sound");
}
