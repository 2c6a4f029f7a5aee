using Engine.Drawing;

namespace Engine.Display;

/// <summary>
/// The game's window: shows what the runtime draws, and passes on time, sound and the player's input. F11 and Alt+Enter switch to the full screen and back.
/// </summary>
public sealed class Window(Runtime runtime, WindowOptions options) : IDisposable
{
    private WindowLoop? loop;

    /// <summary>Raised after each frame, while its picture can still be read.</summary>
    public event Action? FrameShown;

    private WindowLoop Loop => loop ?? throw new InvalidOperationException("The window has not been opened");

    /// <summary>Shows a text in a message box of the operating system, even when no window can be opened, and waits until it is closed.</summary>
    public static void Tell(string title, string text)
    {
        const uint AsError = 0x10;
        Sdl.SDL_ShowSimpleMessageBox(AsError, title, text, 0);
    }

    /// <summary>
    /// Opens the window and returns when the player or the game has closed it. Throws a <see cref="NoGraphicsException"/> when the game cannot be drawn.
    /// </summary>
    /// <param name="start">fills the first scene; runs on another thread while the system opens the window, and the first picture waits for both</param>
    public void Run(Action start)
    {
        Sdl.SDL_SetHint("SDL_GAMECONTROLLER_USE_BUTTON_LABELS", "0");   // buttons are told apart by their place, whatever letters are printed on them
        var place = new WindowPlace(runtime.Settings, runtime.Screen);
        using var picture = new FirstPicture(runtime, start, options.FrameSeconds ?? 0);
        try
        {
            loop = new WindowLoop(runtime, options, picture, place) { FrameShown = () => FrameShown?.Invoke() };
            if (Sdl.IsUnseen())
                throw new InvalidOperationException("there is no display, and the game needs one");
            loop.Run();
        }
        catch (Exception error) when (loop is not { HasCard: true })
        {
            throw new NoGraphicsException(error);
        }
    }

    public void Close() => Loop.Exit();

    /// <summary>Copies the picture that the window shows now.</summary>
    public Pixels Read() => Loop.Read();

    public void Dispose() => loop?.Dispose();
}
