#pragma warning disable RS0030 // this class is the one place where work leaves the main thread
using System.Collections.Concurrent;

namespace Engine;

/// <summary>
/// Runs work on other threads, for plain data such as tables, sprites and sounds. The result arrives on the frame loop. Without a window
/// all work is done at once, so that tests always run the same way.
/// </summary>
public sealed class Background(bool useThreads)
{
    private readonly Task<BlockingCollection<Task>>? urgent = useThreads ? Task.Run(StartUrgentThread) : null;

    /// <summary>Whether work runs beside the frames; false without a window.</summary>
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

    /// <summary>
    /// Runs work that must not wait for other work, such as writing a save before a possible power cut. It has a thread of its own that is
    /// always there, because on a busy machine starting one takes longer than a frame.
    /// </summary>
    public Task<T> RunAtOnce<T>(Func<T> work)
    {
        if (urgent == null)
            return Run(work);
        var task = new Task<T>(work);
        urgent.Result.Add(task);
        return task;
    }

    /// <summary>Runs work that mostly waits for something else, such as a server. It holds no thread meanwhile.</summary>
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

    /// <summary>Does the same work for many items at once and waits until all are done, for results that this frame needs.</summary>
    public void ForEach<T>(IReadOnlyList<T> things, Action<T> work)
    {
        if (things.Count > 1)
            Parallel.For(0, things.Count, i => work(things[i]));
        else
            for (var i = 0; i < things.Count; i++)
                work(things[i]);
    }

    private static BlockingCollection<Task> StartUrgentThread()
    {
        var tasks = new BlockingCollection<Task>();
        var thread = new Thread(() =>
        {
            foreach (var task in tasks.GetConsumingEnumerable())
                task.RunSynchronously(TaskScheduler.Default);
        });
        (thread.IsBackground, thread.Name) = (true, "Urgent work");
        thread.Start();
        return tasks;
    }
}
