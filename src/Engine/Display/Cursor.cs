using Engine.Drawing;
using Engine.Drawing.Atlases;
using Engine.Input;
using Microsoft.Xna.Framework.Graphics;
using Microsoft.Xna.Framework.Input;

namespace Engine.Display;

/// <summary>The mouse cursor in the look of the game: an arrow, and a hand over buttons. It is hidden while the player uses keys or a game pad.</summary>
internal sealed class Cursor(Runtime runtime, GraphicsDevice device) : IDisposable
{
    private const float Size = 0.6f;   // the size of the cursor relative to that of its sprite

    private readonly Dictionary<(string Sprite, float Scale), MouseCursor?> cursors = [];
    private (string Sprite, float Scale) shown;

    public bool IsVisible => runtime.Input.LastUsed is InputDevice.Mouse;

    public void Follow()
    {
        var wanted = (runtime.Interface.IsMouseOverControl || runtime.Interface.IsMouseOverPlace ? "ui/cursor-hand" : "ui/cursor", runtime.Screen.PixelsPerUnit * Size);
        if (wanted == shown)
            return;
        shown = wanted;
        if (!cursors.TryGetValue(wanted, out var cursor))
            Draw(wanted.Item1, wanted.Item2).Forget();
        else
            Mouse.SetCursor(cursor ?? MouseCursor.Arrow);
    }

    public void Dispose()
    {
        foreach (var cursor in cursors.Values)
            cursor?.Dispose();
    }

    // The previous cursor stays until the new one is drawn.
    private async Task Draw(string name, float scale)
    {
        cursors.Add((name, scale), null);
        if (runtime.Sprites.Find(name) is not { } sprite
            || await runtime.Background.Run(() => sprite.Source.Draw(sprite.Size.X, sprite.Size.Y, scale)) is not { } raster)
            return;
        var cursor = cursors[(name, scale)] = Create(sprite, raster, scale);
        if (shown == (name, scale))
            Mouse.SetCursor(cursor ?? MouseCursor.Arrow);
    }

    private MouseCursor? Create(Sprite sprite, in Raster raster, float scale)
    {
        try
        {
            using var texture = new Texture2D(device, raster.Width, raster.Height);
            texture.SetData(raster.PlainPixels());
            return MouseCursor.FromTexture2D(texture, (int)(sprite.Pivot.X * scale), (int)((sprite.Size.Y - sprite.Pivot.Y) * scale));
        }
        catch (Exception exception) when (exception is InvalidOperationException or ArgumentException)
        {
            Log.Warning($"The system keeps its own cursor: {exception.Message}");
            return null;
        }
    }
}
