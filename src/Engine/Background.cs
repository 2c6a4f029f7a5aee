#pragma warning disable RS0030 // the one place where work leaves the main thread
namespace Engine;

/// <summary>
/// The one place with worker threads, for work on plain data such as reading tables, sprites and sounds. The result
/// arrives through the frame loop. Without a window the work is done at once, so that tests always run the same way.
/// </summary>
public sealed class Background(bool useThreads)
{
    /// <summary>Whether work goes on while the frames do.</summary>
    public bool HasThreads => useThreads;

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

    /// <summary>For what cannot wait until others have done theirs, such as what the player would miss after a power cut.</summary>
    public Task<T> RunAtOnce<T>(Func<T> work) => useThreads
        ? Task.Factory.StartNew(work, CancellationToken.None, TaskCreationOptions.LongRunning, TaskScheduler.Default)   // a thread of its own
        : Run(work);

    /// <summary>For work that mostly waits for somebody else, such as a server. It holds no thread meanwhile.</summary>
    public Task<T> Run<T>(Func<Task<T>> work)
    {
        var done = Task.Run(work);
        if (!useThreads)
            ((IAsyncResult)done).AsyncWaitHandle.WaitOne();
        return done;
    }

    public Task Run(Action work) => Run(() =>
    {
        work();
        return true;
    });

    /// <summary>Does the same work for many things at once and waits for all of it: for what the frame cannot do without.</summary>
    public void ForEach<T>(IReadOnlyList<T> things, Action<T> work)
    {
        if (things.Count > 1)
            Parallel.For(0, things.Count, i => work(things[i]));
        else
            for (var i = 0; i < things.Count; i++)
                work(things[i]);
    }
}
