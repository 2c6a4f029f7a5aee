namespace Engine.Drawing;

/// <summary>Pixels on their way to the graphics card, premultiplied, with four bytes each and from the top row down. The array may be longer.</summary>
internal readonly record struct Upload(int X, int Y, int Width, int Height, byte[] Pixels);

/// <summary>A picture that can be drawn: a page of the atlas, the view of a camera, a frame of a film.</summary>
public class Picture(int width, int height) : IDisposable
{
    public Picture(Pixels pixels)
        : this(pixels.Width, pixels.Height) => Uploads.Add(new Upload(0, 0, pixels.Width, pixels.Height, pixels.Bytes));

    public int Width { get; } = width;

    public int Height { get; } = height;

    /// <summary>The pixels that must be copied to the texture before the picture is next drawn.</summary>
    internal List<Upload> Uploads { get; } = [];

    /// <summary>The texture of the graphics driver; null until the picture is first drawn.</summary>
    internal IDisposable? DeviceTexture { get; set; }

    /// <summary>Called when the uploads have been copied to the texture.</summary>
    internal virtual void ForgetUploads() => Uploads.Clear();

    public void Dispose()
    {
        DeviceTexture?.Dispose();
        DeviceTexture = null;
        GC.SuppressFinalize(this);
    }
}
