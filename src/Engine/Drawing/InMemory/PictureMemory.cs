using System.Runtime.InteropServices;

namespace Engine.Drawing.InMemory;

/// <summary>The pixels of a picture, which <see cref="SoftwareCard"/> uses in place of a texture.</summary>
internal sealed class PictureMemory(int width, int height) : IDisposable
{
    public readonly int Width = width;
    public readonly int Height = height;
    public readonly byte[] Bytes = new byte[width * height * 4];

    public Span<uint> Row(int y) => MemoryMarshal.Cast<byte, uint>(Bytes.AsSpan(y * Width * 4, Width * 4));

    public void Clear(int top, int bottom, uint color) =>
        MemoryMarshal.Cast<byte, uint>(Bytes.AsSpan(top * Width * 4, (bottom - top) * Width * 4)).Fill(color);

    public void Dispose() { }
}
