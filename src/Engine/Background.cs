#pragma warning disable RS0030 // the one place where work leaves the main thread
namespace Engine;

/// <summary>
/// The one place with worker threads, for work on plain data such as reading tables, sprites and sounds. The result
/// arrives through the frame loop. Without a window the work is done at once, so that tests always run the same way.
/// </summary>
public sealed class Background(bool useThreads)
{
    public Task<T> Run<T>(Func<T> work)
    {
        if (useThreads)
            return Task.Run(work);
        try
        {
            return Task.FromResult(work());
        }
        catch (Exception exception)
        {
            return Task.FromException<T>(exception);
        }
    }

    public Task Run(Action work) => Run(() =>
    {
        work();
        return true;
    });
}
