using System.Runtime.CompilerServices;
using System.Runtime.ExceptionServices;
using System.Threading.Tasks.Sources;

namespace Engine;

/// <summary>
/// Runs an <c>async ValueTask</c> method that starts again and again in the midst of a fight, and leaves nothing to the garbage
/// collector: <c>[AsyncMethodBuilder(typeof(Recycled))]</c>. Await or forget the result once, as that of any <c>ValueTask</c>.
/// </summary>
public struct Recycled
{
    private RecycledRun? run;   // from its first wait on
    private Exception? failure;   // before any

    public readonly ValueTask Task =>
        run != null ? new ValueTask(run, run.Version) : failure != null ? ValueTask.FromException(failure) : default;

    public static Recycled Create() => default;

    public readonly void Start<T>(ref T method)
        where T : IAsyncStateMachine => method.MoveNext();

    public readonly void SetStateMachine(IAsyncStateMachine method) { }

    public readonly void SetResult() => run?.Complete();

    public void SetException(Exception exception)
    {
        if (run == null)
            failure = exception;
        else
            run.Fail(exception);
    }

    public void AwaitOnCompleted<TAwaiter, T>(ref TAwaiter awaiter, ref T method)
        where TAwaiter : INotifyCompletion
        where T : IAsyncStateMachine => awaiter.OnCompleted(Keep(ref method));

    public void AwaitUnsafeOnCompleted<TAwaiter, T>(ref TAwaiter awaiter, ref T method)
        where TAwaiter : ICriticalNotifyCompletion
        where T : IAsyncStateMachine => awaiter.UnsafeOnCompleted(Keep(ref method));

    // The method's variables lie on the stack until it waits. This builder is one of them.
    private Action Keep<T>(ref T method)
        where T : IAsyncStateMachine
    {
        if (run != null)
            return run.GoOn;
        var taken = RecycledRun<T>.Take();
        run = taken;
        taken.Method = method;
        return taken.GoOn;
    }
}

/// <summary>One run of a method that waits.</summary>
internal abstract class RecycledRun : Awaited, IValueTaskSource
{
    private Exception? failure;

    protected RecycledRun() => GoOn = MoveNext;

    public Action GoOn { get; }

    public void Fail(Exception exception)
    {
        failure = exception;
        Complete();
    }

    public ValueTaskSourceStatus GetStatus(short version) =>
        !IsCompleted ? ValueTaskSourceStatus.Pending
        : failure == null ? ValueTaskSourceStatus.Succeeded
        : failure is OperationCanceledException ? ValueTaskSourceStatus.Canceled
        : ValueTaskSourceStatus.Faulted;

    public void GetResult(short version)
    {
        End(version);
        var thrown = failure;
        failure = null;
        Recycle();
        if (thrown != null)
            ExceptionDispatchInfo.Throw(thrown);
    }

    protected abstract void MoveNext();

    protected abstract void Recycle();
}

internal sealed class RecycledRun<T> : RecycledRun
    where T : IAsyncStateMachine
{
    [ThreadStatic]
    private static Stack<RecycledRun<T>>? spare;

    public T? Method;

    public static RecycledRun<T> Take() => spare != null && spare.TryPop(out var run) ? run : new RecycledRun<T>();

    protected override void MoveNext() => Method!.MoveNext();

    protected override void Recycle()
    {
        Method = default;
        (spare ??= []).Push(this);
    }
}
