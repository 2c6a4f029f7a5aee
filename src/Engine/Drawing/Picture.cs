namespace Engine.Drawing;

/// <summary>Pixels that can be drawn: a page of the atlas, what a camera has drawn, a frame of a film.</summary>
public class Picture(int width, int height) : IDisposable
{
    public int Width { get; protected set; } = width;

    public int Height { get; protected set; } = height;

    /// <summary>The texture behind it, which belongs to the graphics driver; null until it is first drawn.</summary>
    internal IDisposable? DeviceTexture { get; set; }

    public void Dispose()
    {
        DeviceTexture?.Dispose();
        DeviceTexture = null;
        GC.SuppressFinalize(this);
    }
}
