#pragma warning disable RS0030 // the one place where work leaves the main thread
using System.Collections.Concurrent;

namespace Engine;

/// <summary>
/// The one place with worker threads, for work on plain data such as reading tables, sprites and sounds. The result
/// arrives through the frame loop. Without a window the work is done at once, so that tests always run the same way.
/// </summary>
public sealed class Background(bool useThreads)
{
    private readonly Task<BlockingCollection<Task>>? urgent = useThreads ? Task.Run(StartUrgentThread) : null;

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

    /// <summary>For work that comes again and again and brings its result by itself: it leaves nothing to the garbage collector.</summary>
    public void Start(IThreadPoolWorkItem work)
    {
        if (useThreads)
            ThreadPool.UnsafeQueueUserWorkItem(work, preferLocal: false);
        else
            work.Execute();
    }

    /// <summary>
    /// For what cannot wait until others have done theirs, such as what the player would miss after a power cut. A thread stands
    /// ready for it, because on a busy machine starting one takes longer than a frame.
    /// </summary>
    public Task<T> RunAtOnce<T>(Func<T> work)
    {
        if (urgent == null)
            return Run(work);
        var task = new Task<T>(work);
        urgent.Result.Add(task);
        return task;
    }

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
