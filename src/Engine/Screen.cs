using System.Numerics;

namespace Engine;

/// <summary>
/// The size of the window, in the units that views, pointers and camera screen points share. 0,0 is the lower left corner. It is at least
/// 1920 × 1080 units; wider windows have more at the sides, narrower ones above and below.
/// </summary>
public sealed class Screen
{
    public const float LeastWidth = 1920;
    public const float LeastHeight = 1080;

    public int PixelWidth { get; private set; } = 1920;

    public int PixelHeight { get; private set; } = 1080;

    public float Width => PixelWidth / PixelsPerUnit;

    public float Height => PixelHeight / PixelsPerUnit;

    public Vector2 Size => new(Width, Height);

    public float PixelsPerUnit => MathF.Min(PixelWidth / LeastWidth, PixelHeight / LeastHeight);

    /// <summary>The part that nothing of the device covers, such as a camera in the display. On a desktop that is the whole window.</summary>
    public Rect SafeArea => new(0, 0, Width, Height);

    /// <summary>Pixels per inch of the display as the system reports them; 96 without scaling.</summary>
    public float Dpi { get; set; } = 96;

    /// <summary>Whether the game fills the whole display. The window follows within a frame.</summary>
    public bool IsFullScreen { get; set; }

    public event Action? Resized;

    public void SetWindow(int pixelWidth, int pixelHeight)
    {
        if (pixelWidth <= 0 || pixelHeight <= 0 || (pixelWidth == PixelWidth && pixelHeight == PixelHeight))
            return;   // a minimised window has no size, and the layout stays as it was
        (PixelWidth, PixelHeight) = (pixelWidth, pixelHeight);
        Resized?.Invoke();
    }
}
