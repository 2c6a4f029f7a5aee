using System.Numerics;
using Engine.Drawing;

namespace GalleryProgram;

/// <summary>Many pictures with their names in a single one.</summary>
internal sealed class Sheet(int columns)
{
    private const int Width = 1920;
    private const float Gap = 8;
    private const float LineHeight = 26;

    private readonly List<(string Name, Pixels Pixels)> pictures = [];

    public void Add(string name, Pixels pixels) => pictures.Add((name, pixels));

    public Pixels Draw()
    {
        using var runtime = new Runtime(new RuntimeOptions { HasFonts = true });
        var wide = ((Width - Gap) / columns) - Gap;
        var high = pictures.Max(picture => wide * picture.Pixels.Height / picture.Pixels.Width);
        var rows = (pictures.Count + columns - 1) / columns;
        runtime.Screen.SetWindow(Width, (int)(Gap + (rows * (high + LineHeight + Gap))));
        var top = runtime.Screen.PixelHeight;
        var pixels = Matrix3x2.CreateScale(1 / runtime.Screen.PixelsPerUnit);
        runtime.Painter.DrawInterface = batch =>
        {
            for (var i = 0; i < pictures.Count; i++)
            {
                var (name, picture) = pictures[i];
                var place = new Vector2(Gap + (i % columns * (wide + Gap)), top - Gap - (i / columns * (high + LineHeight + Gap)));
                batch.DrawText(runtime.Fonts.Bold, name, pixels, place - new Vector2(0, 20), new TextStyle(20, Color.White, null));
                var height = wide * picture.Height / picture.Width;
                batch.Draw(new Picture(picture), pixels, new Rect(place.X, place.Y - LineHeight - height, wide, height), Color.White);
            }
        };
        return runtime.Painter.TakePicture();
    }
}
