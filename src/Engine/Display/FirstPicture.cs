#pragma warning disable RS0030 // the window blocks until the first picture is done, as there is no frame loop yet
namespace Engine.Display;

/// <summary>
/// Builds and draws the first picture on another thread, while this one waits for the operating system to open the window. Nothing else may
/// touch the game until <see cref="Wait"/> has returned.
/// </summary>
internal sealed class FirstPicture : IDisposable
{
    private readonly Runtime runtime;
    private readonly TaskCompletionSource<(int Width, int Height)> size = new();
    private readonly Task drawn;

    /// <param name="runtime">draws the picture</param>
    /// <param name="start">fills its first scene</param>
    /// <param name="frameSeconds">the time that the first frame covers</param>
    public FirstPicture(Runtime runtime, Action start, double frameSeconds)
    {
        this.runtime = runtime;
        drawn = Draw(start, frameSeconds);
    }

    /// <summary>Tells the size of the window as soon as the operating system has chosen it.</summary>
    public void SetSize(int width, int height) => size.SetResult((width, height));

    /// <summary>Waits until the picture is done. Throws whatever the start of the game has thrown.</summary>
    public void Wait() => drawn.GetAwaiter().GetResult();

    /// <summary>Waits for the start of the game even when the window could not be opened, because the start still uses the runtime.</summary>
    public void Dispose()
    {
        size.TrySetCanceled();
        ((IAsyncResult)drawn).AsyncWaitHandle.WaitOne();
    }

    private async Task Draw(Action start, double frameSeconds)
    {
        await RunBeside(start).ConfigureAwait(false);
        var (width, height) = await size.Task.ConfigureAwait(false);
        await RunBeside(() =>
        {
            runtime.Screen.SetWindow(width, height);
            runtime.RunFrame(frameSeconds);
            runtime.Painter.Paint();
        }).ConfigureAwait(false);
    }

    private Task RunBeside(Action work) => runtime.Background.Run(() =>
    {
        var before = SynchronizationContext.Current;
        SynchronizationContext.SetSynchronizationContext(runtime.Routines);
        try
        {
            work();
        }
        finally
        {
            SynchronizationContext.SetSynchronizationContext(before);
        }
    });
}
