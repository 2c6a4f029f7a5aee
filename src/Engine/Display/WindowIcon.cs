using Engine.Drawing;
using Engine.Drawing.Atlases;

namespace Engine.Display;

internal static class WindowIcon
{
    private const int Size = 128;   // in pixels; the system shrinks the icon where it needs a smaller one

    public static async Task Show(Sprite sprite, IntPtr window, Background background)
    {
        if (await background.Run(() => sprite.Source.Draw(sprite.Size.X, sprite.Size.Y, Size / sprite.Size.X)) is { } raster)
            Show(raster, window);
    }

    private static unsafe void Show(Raster raster, IntPtr window)
    {
        fixed (byte* pixels = raster.PlainPixels())
        {
            var create = (delegate* unmanaged[Cdecl]<byte*, int, int, int, int, uint, uint, uint, uint, IntPtr>)Sdl.Function("SDL_CreateRGBSurfaceFrom");
            var surface = create(pixels, raster.Width, raster.Height, 32, raster.Width * 4, 0xff, 0xff00, 0xff0000, 0xff000000);
            if (surface == 0)
                return;
            ((delegate* unmanaged[Cdecl]<IntPtr, IntPtr, void>)Sdl.Function("SDL_SetWindowIcon"))(window, surface);
            ((delegate* unmanaged[Cdecl]<IntPtr, void>)Sdl.Function("SDL_FreeSurface"))(surface);
        }
    }
}
