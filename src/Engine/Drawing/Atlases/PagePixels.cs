namespace Engine.Drawing.Atlases;

/// <summary>
/// Pixels on their way to an <see cref="AtlasPage"/>, in <see cref="Buffers"/> that may be longer. Their outermost pixels are repeated
/// around them, so that neighbours on the page don't shine through; width and height leave that edge out.
/// </summary>
internal static class PagePixels
{
    public static int CountBytes(int width, int height) => (width + 2) * (height + 2) * 4;

    public static byte[] Rent(int width, int height) => Buffers.Rent(CountBytes(width, height));

    /// <param name="pixels">begins with the first row</param>
    /// <param name="stride">bytes from one row to the next</param>
    /// <param name="width">pixels to take from each row</param>
    /// <param name="height">rows to take</param>
    public static byte[] WithEdge(ReadOnlySpan<byte> pixels, int stride, int width, int height)
    {
        var result = Rent(width, height);
        var resultStride = (width + 2) * 4;
        for (var row = 0; row < height + 2; row++)
        {
            var from = pixels.Slice(Math.Clamp(row - 1, 0, height - 1) * stride, width * 4);
            var to = result.AsSpan(row * resultStride, resultStride);
            from.CopyTo(to[4..]);
            from[..4].CopyTo(to);
            from[^4..].CopyTo(to[^4..]);
        }
        return result;
    }

    public static byte[] WithoutEdge(byte[] pixels, int width, int height)
    {
        var result = new byte[width * height * 4];
        for (var row = 0; row < height; row++)
            pixels.AsSpan(((((row + 1) * (width + 2)) + 1) * 4), width * 4).CopyTo(result.AsSpan(row * width * 4));
        return result;
    }
}
