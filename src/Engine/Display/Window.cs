using Engine.Drawing;

namespace Engine.Display;

/// <summary>
/// The window: shows what the runtime draws, and brings it time, sound and what the player does. F11 and Alt+Enter switch
/// to the full screen and back.
/// </summary>
public sealed class Window(Runtime runtime, WindowOptions options) : IDisposable
{
    private WindowLoop? loop;

    /// <summary>Raised after each frame, as long as its picture can still be read.</summary>
    public event Action? FrameShown;

    public bool IsFullScreen
    {
        get => Loop.IsFullScreen;
        set => Loop.IsFullScreen = value;
    }

    private WindowLoop Loop => loop ?? throw new InvalidOperationException("The window has not been opened");

    /// <summary>Shows a text in a box of the system's own, also where there can be no window, and waits until it was read.</summary>
    public static void Tell(string title, string text) => Sdl.ShowMessage(title, text);

    /// <summary>Returns when the player or the game has closed the window. Fails with a <see cref="NoGraphicsException"/> where the game cannot be drawn.</summary>
    /// <param name="start">Fills the first scene. It runs on another thread while the system makes the window, and the first picture waits for both.</param>
    public void Run(Action start)
    {
        Sdl.SetHint("SDL_GAMECONTROLLER_USE_BUTTON_LABELS", "0");   // buttons count by their place, whatever letters they bear
        using var picture = new FirstPicture(runtime, start, options.FrameSeconds ?? 0);
        try
        {
            loop = new WindowLoop(runtime, options, picture) { FrameShown = () => FrameShown?.Invoke() };
            loop.Run();
        }
        catch (Exception error) when (loop is not { HasCard: true })
        {
            throw new NoGraphicsException(error);
        }
    }

    public void Close() => Loop.Exit();

    public void Resize(int width, int height) => Loop.Resize(width, height);

    /// <summary>The picture that is now in the window.</summary>
    public Pixels Read() => Loop.Read();

    public void Dispose() => loop?.Dispose();
}
