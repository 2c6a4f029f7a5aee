using Engine.Drawing;

namespace Engine.Display;

/// <summary>
/// The window: shows what the runtime draws, and brings it time, sound and what the player does. F11 and Alt+Enter switch
/// to the full screen and back.
/// </summary>
public sealed class Window : IDisposable
{
    private readonly WindowLoop loop;

    public Window(Runtime runtime, WindowOptions options) => loop = new WindowLoop(runtime, options);

    /// <summary>Raised after each frame, as long as its picture can still be read.</summary>
    public event Action? FrameShown
    {
        add => loop.FrameShown += value;
        remove => loop.FrameShown -= value;
    }

    public bool IsFullScreen
    {
        get => loop.IsFullScreen;
        set => loop.IsFullScreen = value;
    }

    /// <summary>Shows a text in a box of the system's own, also where there can be no window, and waits until it was read.</summary>
    public static void Tell(string title, string text) => Sdl.ShowMessage(title, text);

    /// <summary>Returns when the player or the game has closed the window. Fails with a <see cref="NoGraphicsException"/> where the game cannot be drawn.</summary>
    public void Run() => loop.Open();

    public void Close() => loop.Exit();

    public void Resize(int width, int height) => loop.Resize(width, height);

    /// <summary>The picture that is now in the window.</summary>
    public Pixels Read() => loop.Read();

    public void Dispose() => loop.Dispose();
}
