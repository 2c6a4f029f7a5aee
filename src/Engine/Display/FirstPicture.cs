#pragma warning disable RS0030 // the window waits for it before there is a frame to go on with
namespace Engine.Display;

/// <summary>
/// What the window shows first: built and drawn on another thread, while this one waits for the system to make the window. Nobody else may touch
/// the game until <see cref="Wait"/> has returned.
/// </summary>
internal sealed class FirstPicture : IDisposable
{
    private readonly Runtime runtime;
    private readonly TaskCompletionSource<(int Width, int Height)> size = new();
    private readonly Task drawn;

    /// <param name="runtime">whose scenes are shown</param>
    /// <param name="start">fills them</param>
    /// <param name="frameSeconds">that pass in the first frame</param>
    public FirstPicture(Runtime runtime, Action start, double frameSeconds)
    {
        this.runtime = runtime;
        drawn = Draw(start, frameSeconds);
    }

    /// <summary>The system has told how large the window will be.</summary>
    public void SetSize(int width, int height) => size.SetResult((width, height));

    /// <summary>Fails with what the start failed with.</summary>
    public void Wait() => drawn.GetAwaiter().GetResult();

    /// <summary>Where there can be no window the start is still at work, and nobody may take the runtime away from it.</summary>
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
