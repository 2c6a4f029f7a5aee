/*
 * Draws a sprite on a background task and hands its pixels to SDL as the window's icon, which
 * stays as it was if no raster comes back.
 */
using Engine.Drawing;
using Engine.Drawing.Atlases;
using static Engine.Sdl;

namespace Engine.Display;

internal static class WindowIcon
{
    private const int Size = 128;   // in pixels; the system shrinks the icon where it needs a smaller one

    public static async Task Show(Sprite sprite, IntPtr window, Background background)
    {
        // The scale makes the width 128: a sprite 64 wide is drawn at 2.
        if (await background.Run(() => sprite.Source.Draw(sprite.Size.X, sprite.Size.Y, Size / sprite.Size.X)) is { } raster)
            Show(raster, window);
    }

    private static unsafe void Show(Raster raster, IntPtr window)
    {
        fixed (byte* pixels = raster.PlainPixels())
        {
            var surface = SDL_CreateRGBSurfaceFrom(pixels, raster.Width, raster.Height, 32, raster.Width * 4, 0xff, 0xff00, 0xff0000, 0xff000000);
            if (surface == 0)
                return;
            // SDL copies the surface here, so it can be freed while the pixels it borrows are
            // still pinned.
            SDL_SetWindowIcon(window, surface);
            SDL_FreeSurface(surface);
        }
    }
}
