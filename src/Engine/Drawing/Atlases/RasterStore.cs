using System.IO.Compression;
using System.Runtime.InteropServices;
using System.Text;
using Engine.Storage;
using Microsoft.Win32.SafeHandles;

namespace Engine.Drawing.Atlases;

/// <summary>Identifies a drawn sprite: a hash of its SVG text and recolouring, and the size in pixels that was asked for.</summary>
internal readonly record struct RasterKey(UInt128 Source, int Width, int Height);

/// <summary>
/// Keeps drawn sprites in a file, because drawing them takes many times longer than reading them. Can be used from any thread. If the file
/// is damaged, the sprites are drawn again. Several games may read it, but only the first of them adds to it.
/// </summary>
internal sealed class RasterStore : IDisposable
{
    private const int HeaderLength = 64;
    private const long MostBytes = 400_000_000;

    // Change the number whenever sprites are drawn in a different way: a file with another number is not used.
    private static readonly byte[] mark = Encoding.ASCII.GetBytes("Drawn sprites 04");

    private readonly Dictionary<RasterKey, Entry> entries = [];
    private readonly SafeFileHandle file;
    private readonly FileStream? writing;
    private long end = mark.Length;

    [StructLayout(LayoutKind.Sequential, Size = HeaderLength)]
    private readonly record struct Header(RasterKey Key, int Length, int Width, int Height, Rect Covers);

    private readonly record struct Entry(long Start, int Length, Raster Shape);

    private RasterStore(SafeFileHandle file, FileStream? writing)
    {
        this.file = file;
        this.writing = writing;
        ReadEntries();
    }

    /// <summary>Opens the file; null when the folder cannot be used.</summary>
    public static RasterStore? Open(string folder)
    {
        try
        {
            Directory.CreateDirectory(folder);
            var path = Path.Combine(folder, "sprites");
            var writing = TryLock(path + ".lock");
            return new RasterStore(File.OpenHandle(
                path, FileMode.OpenOrCreate, writing == null ? FileAccess.Read : FileAccess.ReadWrite, FileShare.ReadWrite | FileShare.Delete), writing);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"Sprites are drawn anew at each start: {exception.Message}");
            return null;
        }
    }

    public Raster? Find(RasterKey key)
    {
        Entry entry;
        lock (entries)
        {
            if (!entries.TryGetValue(key, out entry))
                return null;
        }
        var (width, height) = (entry.Shape.Width, entry.Shape.Height);
        var packed = Buffers.Rent(entry.Length);
        var pixels = PagePixels.Rent(width, height);
        try
        {
            if (RandomAccess.Read(file, packed.AsSpan(0, entry.Length), entry.Start) < entry.Length)
                return null;
            using var unpacking = new ZLibStream(new MemoryStream(packed, 0, entry.Length), CompressionMode.Decompress);
            unpacking.ReadExactly(pixels, 0, PagePixels.CountBytes(width, height));
            return entry.Shape with { Pixels = pixels };
        }
        catch (Exception exception) when (exception is IOException or InvalidDataException or ObjectDisposedException)
        {
            return null;
        }
        finally
        {
            Buffers.Return(packed);
        }
    }

    public void Add(RasterKey key, Raster raster)
    {
        if (writing == null || !DiskRoom.IsForCaches(writing.Name))
            return;
        var length = PagePixels.CountBytes(raster.Width, raster.Height);
        var buffer = Buffers.Rent(HeaderLength + (length * 9 / 8) + 1000);   // data that does not compress gets a little longer
        using var packed = new MemoryStream(buffer) { Position = HeaderLength };
        using (var packing = new ZLibStream(packed, CompressionLevel.Fastest, leaveOpen: true))
            packing.Write(raster.Pixels, 0, length);
        Write(key, raster with { Pixels = [] }, buffer.AsSpan(0, (int)packed.Position));
        Buffers.Return(buffer);
    }

    private void Write(RasterKey key, Raster shape, Span<byte> bytes)
    {
        MemoryMarshal.Write(bytes, new Header(key, bytes.Length - HeaderLength, shape.Width, shape.Height, shape.Covers));
        lock (entries)
        {
            try
            {
                if (file.IsClosed || entries.ContainsKey(key))
                    return;
                RandomAccess.Write(file, bytes, end);
                entries.Add(key, new Entry(end + HeaderLength, bytes.Length - HeaderLength, shape));
                end += bytes.Length;
            }
            catch (IOException)
            {
                // The sprite is not stored, perhaps because the disk is full. A half-written entry is overwritten or cut off later.
            }
        }
    }

    public void Dispose()
    {
        lock (entries)
            file.Dispose();
        writing?.Dispose();
    }

    private static FileStream? TryLock(string path)
    {
        try
        {
            return new FileStream(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException)
        {
            return null;   // another running game adds to the file
        }
    }

    private void ReadEntries()
    {
        var length = RandomAccess.GetLength(file);
        Span<byte> header = stackalloc byte[HeaderLength];
        var isKnown = RandomAccess.Read(file, header[..mark.Length], 0) == mark.Length && header[..mark.Length].SequenceEqual(mark);
        while (isKnown && length < MostBytes && end + HeaderLength <= length && RandomAccess.Read(file, header, end) == HeaderLength)
        {
            var (key, packed, width, height, covers) = MemoryMarshal.Read<Header>(header);
            var start = end + HeaderLength;
            if (width is <= 0 or > 8192 || height is <= 0 or > 8192 || packed <= 0 || start + packed > length)
                break;   // the game was ended while it wrote this entry
            entries[key] = new Entry(start, packed, new Raster([], width, height, covers));
            end = start + packed;
        }
        if (writing == null)
            return;
        if (entries.Count == 0)
            RandomAccess.Write(file, mark, 0);
        RandomAccess.SetLength(file, end);
    }
}
