using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;
using Engine.Storage;

namespace Engine.Sound.Rendering;

/// <summary>
/// Keeps rendered effects on disk, so that the next start only has to read them. The file is valid only for the recipes and the program
/// version that it was made with. Tunes are rendered each time, since they can be heard as soon as their beginning is ready.
/// </summary>
/// <param name="folder">for files that may be deleted at any time; null to keep nothing</param>
internal sealed class SoundCache(string? folder)
{
    private const int HeaderBytes = 2 * SHA256.HashSizeInBytes;

    private string PathOfEffects => Path.Combine(folder!, "effects.sound");

    /// <summary>Reads all effects; null when they have to be rendered.</summary>
    /// <param name="recipes">the files that they were rendered from</param>
    public IReadOnlyList<SoundClip>? Read(IEnumerable<string> recipes)
    {
        if (folder == null || !File.Exists(PathOfEffects))
            return null;
        try
        {
            using var file = File.OpenRead(PathOfEffects);
            using var reader = new BinaryReader(file);
            if (!reader.ReadBytes(SHA256.HashSizeInBytes).SequenceEqual(KeyOf(recipes)) || !reader.ReadBytes(SHA256.HashSizeInBytes).SequenceEqual(SumUp(file)))
                return null;
            return [.. Enumerable.Range(0, reader.ReadInt32()).Select(_ => ReadClip(reader))];
        }
        catch (Exception error) when (error is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            return null;   // an unreadable file counts as missing
        }
    }

    public void Write(IEnumerable<string> recipes, IReadOnlyCollection<(SoundClip Clip, Take[] Takes)> clips)
    {
        if (folder == null || !DiskRoom.IsForCaches(folder) || clips.Any(clip => clip.Takes.Length == 0))
            return;   // a clip that cannot be rendered is not stored, so that the fault is reported again at the next start
        try
        {
            WholeFile.Write(PathOfEffects, file =>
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
            foreach (var tune in Directory.GetFiles(folder, "music-*.sound"))   // older versions of the game also kept tunes here; they are deleted
                File.Delete(tune);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"Rendered sounds are not kept: {error.Message}");
        }
    }

    private static SoundClip ReadClip(BinaryReader reader)
    {
        var (name, loops, isSeries, isInFront) = (reader.ReadString(), reader.ReadBoolean(), reader.ReadBoolean(), reader.ReadBoolean());
        var takes = Enumerable.Range(0, reader.ReadInt32()).Select(_ => ReadTake(reader)).ToArray();
        return new SoundClip(name, null)
        {
            TakeCount = takes.Length,
            Loops = loops,
            IsSeries = isSeries,
            IsInFront = isInFront,
            LongestLength = takes.Max(take => take.Length),
            Takes = takes,
        };
    }

    private static void WriteClip(BinaryWriter writer, SoundClip clip, Take[] takes)
    {
        writer.Write(clip.Name);
        writer.Write(clip.Loops);
        writer.Write(clip.IsSeries);
        writer.Write(clip.IsInFront);
        writer.Write(takes.Length);
        foreach (var take in takes)
        {
            writer.Write(take.Length);
            writer.Write(MemoryMarshal.AsBytes(take.Layers[0].AsSpan()));
        }
    }

    private static Take ReadTake(BinaryReader reader)
    {
        var length = reader.ReadInt32();
        if (length < 0 || (long)length * sizeof(short) > reader.BaseStream.Length)
            throw new InvalidDataException();
        var samples = GC.AllocateUninitializedArray<short>(length, pinned: true);
        reader.BaseStream.ReadExactly(MemoryMarshal.AsBytes(samples.AsSpan()));
        return new Take([samples], 1);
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
}
