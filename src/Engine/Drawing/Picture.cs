namespace Engine.Drawing;

/// <summary>Pixels on their way to the graphics card: premultiplied, four bytes each, row by row from the top. The array may be longer.</summary>
internal readonly record struct Upload(int X, int Y, int Width, int Height, byte[] Pixels);

/// <summary>Pixels that can be drawn: a page of the atlas, what a camera has drawn, a frame of a film.</summary>
public class Picture(int width, int height) : IDisposable
{
    public Picture(Pixels pixels)
        : this(pixels.Width, pixels.Height) => Uploads.Add(new Upload(0, 0, pixels.Width, pixels.Height, pixels.Bytes));

    public int Width { get; } = width;

    public int Height { get; } = height;

    /// <summary>What has to reach the texture before it is drawn the next time.</summary>
    internal List<Upload> Uploads { get; } = [];

    /// <summary>The texture behind it, which belongs to the graphics driver; null until it is first drawn.</summary>
    internal IDisposable? DeviceTexture { get; set; }

    /// <summary>They have reached the texture.</summary>
    internal virtual void ForgetUploads() => Uploads.Clear();

    public void Dispose()
    {
        DeviceTexture?.Dispose();
        DeviceTexture = null;
        GC.SuppressFinalize(this);
    }
}
