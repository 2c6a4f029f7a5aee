using System.Buffers.Binary;
using System.IO.Compression;

namespace Zantor.Files;

/// <summary>Compresses byte arrays and texts. An empty array stays empty instead of becoming a GZip stream.</summary>
public static class GZip
{
    private const int LeastLength = 18;   // the length of a GZip stream without content; shorter ones are damaged
    private const int MostContent = 64 << 20;   // no save is nearly this long, but the content of a damaged file could seem to be

    public static byte[]? Compress(byte[]? bytes)
    {
        if (bytes is not { Length: > 0 })
            return bytes;
        using var output = new MemoryStream();
        using (var compressor = new GZipStream(output, CompressionLevel.Optimal, leaveOpen: true))
            compressor.Write(bytes);
        return output.ToArray();
    }

    /// <summary>Throws an <see cref="InvalidDataException"/> when the data is damaged or cut off.</summary>
    public static byte[]? Decompress(byte[]? bytes)
    {
        if (bytes is not { Length: > 0 })
            return bytes;
        // A stream ends with the length of its content. This is checked because the library silently returns the beginning of a stream that was cut off.
        if (bytes.Length < LeastLength || BinaryPrimitives.ReadUInt32LittleEndian(bytes.AsSpan(^4..)) is not (<= MostContent and var length))
            throw new InvalidDataException("The compressed data is cut off, or far too much");
        using var decompressor = new GZipStream(new MemoryStream(bytes), CompressionMode.Decompress);
        var content = new byte[length];
        if (decompressor.ReadAtLeast(content, content.Length, throwOnEndOfStream: false) < content.Length || decompressor.ReadByte() >= 0)
            throw new InvalidDataException("The compressed data is not as long as it says");
        return content;
    }

    public static byte[] CompressString(string text) => Compress(FileUtil.ToBytes(text))!;

    public static string DecompressString(byte[] bytes) => FileUtil.ToText(Decompress(bytes)!);

    public static bool IsGZip(byte[]? bytes) => bytes is [0x1F, 0x8B, ..];
}
