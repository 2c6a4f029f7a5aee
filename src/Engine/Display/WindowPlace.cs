using System.Drawing;
using Engine.Storage;
using static Engine.Sdl;

namespace Engine.Display;

/// <summary>
/// Where the window stands, and whether it is maximised or fills the screen. The settings keep that, so that the window comes back as the player
/// has left it.
/// </summary>
internal sealed class WindowPlace
{
    private const uint FullScreen = 1;
    private const uint Hidden = 8;
    private const uint Minimised = 0x40;
    private const uint Maximised = 0x80;
    private const uint KeepsResolution = 0x1000;   // full screen without a change of resolution, so that nothing flickers and Alt+Tab works
    private const int FramesBetweenLooks = 30;
    private const int LeastWidth = 320;
    private const int LeastHeight = 240;

    private readonly Settings settings;
    private readonly Screen screen;
    private IntPtr window;
    private Rectangle place;   // where the window stands while it is neither maximised nor full screen
    private Rectangle seen;
    private bool isMaximised;
    private bool isFullScreen;
    private int untilLook;

    public WindowPlace(Settings settings, Screen screen)
    {
        (this.settings, this.screen) = (settings, screen);
        place = new Rectangle(settings.GetInt("WindowLeft"), settings.GetInt("WindowTop"), settings.GetInt("WindowWidth"), settings.GetInt("WindowHeight"));
        isMaximised = settings.GetInt("WindowIsMaximised") == 1;
        screen.IsFullScreen = settings.GetInt("WindowIsFull") == 1;
        PictureSize = new Size(settings.GetInt("PictureWidth"), settings.GetInt("PictureHeight"));
    }

    /// <summary>The size of the last picture before the game was last closed; the first picture now most likely has the same. Empty when there was none.</summary>
    public Size PictureSize { get; }

    /// <summary>Finds a place for the window on the screens that are there now, because the screen on which it stood may have been unplugged.</summary>
    internal static Rectangle Fit(Rectangle place, IReadOnlyList<Rectangle> screens)
    {
        var (right, bottom) = (place.Right - 1, place.Bottom - 1);
        Point[] corners = [new(place.X, place.Y), new(right, place.Y), new(place.X, bottom), new(right, bottom)];
        if (screens.Count == 0 || corners.All(corner => screens.Any(one => one.Contains(corner))))
            return place;
        var nearest = screens.MaxBy(one => Rectangle.Intersect(one, place) is var part ? part.Width * part.Height : 0);
        var title = nearest.Height / 20;   // the bar by which the player moves the window must be on the screen too
        var (width, height) = (Math.Min(place.Width, nearest.Width), Math.Min(place.Height, nearest.Height - title));
        return new Rectangle(
            Math.Clamp(place.X, nearest.X, nearest.Right - width), Math.Clamp(place.Y, nearest.Y + title, nearest.Bottom - height), width, height);
    }

    /// <summary>Moves a new window, before it is seen, to where the window was when the game was last closed.</summary>
    public void Open(IntPtr handle)
    {
        window = handle;
        // A window that the player has pulled too small to be found would come back so at each start.
        SDL_SetWindowMinimumSize(window, LeastWidth, LeastHeight);
        if (place.IsEmpty)
            place = FindPlace();
        PutBack();
        if (screen.IsFullScreen)
            Switch();
    }

    /// <summary>Called once a frame: fills the screen or leaves it as the game wants, and remembers where the player puts the window.</summary>
    public void Follow()
    {
        if (screen.IsFullScreen != isFullScreen)
            Switch();
        else if (--untilLook < 0)
            Look();
    }

    /// <summary>Remembers where the window stands now, and whether it is maximised or fills the screen.</summary>
    public void Look()
    {
        var state = SDL_GetWindowFlags(window);
        if ((state & (Hidden | Minimised)) != 0)
            return;
        untilLook = FramesBetweenLooks;
        isFullScreen = screen.IsFullScreen = (state & FullScreen) != 0;   // the player may also have switched with a key of the window manager
        if (!isFullScreen)
            LookAtPlace((state & Maximised) != 0);
        settings.SetInt("WindowLeft", place.X);
        settings.SetInt("WindowTop", place.Y);
        settings.SetInt("WindowWidth", place.Width);
        settings.SetInt("WindowHeight", place.Height);
        settings.SetInt("WindowIsMaximised", isMaximised ? 1 : 0);
        settings.SetInt("WindowIsFull", isFullScreen ? 1 : 0);
        settings.SetInt("PictureWidth", screen.PixelWidth);
        settings.SetInt("PictureHeight", screen.PixelHeight);
    }

    private void LookAtPlace(bool isNowMaximised)
    {
        isMaximised = isNowMaximised;
        if (seen.IsEmpty && !isMaximised)
            PutBack();   // the window manager has put a frame around the window, which moved it
        var now = FindPlace();
        if (now == seen && !isMaximised)   // a place is kept when seen twice: maximising changes the window's size before its state
            place = now;
        seen = now;
    }

    private void Switch()
    {
        (isFullScreen, untilLook) = (screen.IsFullScreen, FramesBetweenLooks);
        if (!isFullScreen)
        {
            SDL_SetWindowFullscreen(window, 0);
            PutBack();
            return;
        }
        isMaximised = (SDL_GetWindowFlags(window) & Maximised) != 0;
        if (!isMaximised)
            place = FindPlace();
        if (!HasFrame())   // no frame means no window manager, and then nobody else enlarges the window
        {
            SDL_GetDisplayBounds(SDL_GetWindowDisplayIndex(window), out var whole);
            Put(whole);
        }
        SDL_SetWindowFullscreen(window, FullScreen | KeepsResolution);
    }

    private void PutBack()
    {
        Put(Fit(place, [.. Enumerable.Range(0, SDL_GetNumVideoDisplays()).Select(FindUsable)]));
        if (isMaximised)
            SDL_MaximizeWindow(window);
    }

    private void Put(Rectangle where)
    {
        SDL_SetWindowSize(window, where.Width, where.Height);
        SDL_SetWindowPosition(window, where.X, where.Y);
    }

    private Rectangle FindPlace()
    {
        SDL_GetWindowPosition(window, out var left, out var top);
        SDL_GetWindowSize(window, out var width, out var height);
        return new Rectangle(left, top, width, height);
    }

    private bool HasFrame()
    {
        SDL_GetWindowBordersSize(window, out var title, out _, out _, out _);
        return title > 0;
    }

    private static Rectangle FindUsable(int display)
    {
        SDL_GetDisplayUsableBounds(display, out var found);
        return found;
    }
}
