using System.Collections.Concurrent;

namespace Engine;

/// <summary>A moment of the frame at which waiting routines go on.</summary>
public enum FramePhase
{
    Update,
    EndOfFrame,
}

/// <summary>
/// Runs <c>async</c> methods on the frame loop, as the synchronisation context of the main thread. Work handed over by other threads runs
/// in the next frame that has time for it.
/// </summary>
public sealed class Routines : SynchronizationContext
{
    private readonly SpareTime spareTime;
    private readonly ConcurrentQueue<(SendOrPostCallback Call, object? State)> handedOver = [];
    private readonly List<Waiter>[] waiting = [[], []];
    private readonly Thread mainThread = Thread.CurrentThread;

    internal Routines(SpareTime spareTime) => this.spareTime = spareTime;

    public bool IsMainThread => Thread.CurrentThread == mainThread;

    public int WaitingCount => waiting.Sum(list => list.Count);

    public override void Post(SendOrPostCallback call, object? state) => handedOver.Enqueue((call, state));

    public override void Send(SendOrPostCallback call, object? state)
    {
        if (!IsMainThread)
            throw new InvalidOperationException("Other threads may only post to the frame loop, not wait for it");
        call(state);
    }

    /// <summary>Returns a task that is completed in a later frame, at this phase, when the wait is due or cancelled.</summary>
    internal Task Enlist(Func<bool> isDue, CancellationToken token, FramePhase phase)
    {
        var waiter = new Waiter(isDue, token, new TaskCompletionSource());
        waiting[(int)phase].Add(waiter);
        return waiter.Done.Task;
    }

    internal void Run(FramePhase phase)
    {
        if (phase == FramePhase.Update)
            RunHandedOver();

        // Routines that begin to wait during this round go on in the next one.
        var list = waiting[(int)phase];
        var count = list.Count;
        var kept = 0;
        for (var i = 0; i < count; i++)
        {
            var waiter = list[i];
            if (!waiter.TryEnd())
                list[kept++] = waiter;
        }
        list.RemoveRange(kept, count - kept);
    }

    private void RunHandedOver()
    {
        for (var left = handedOver.Count; left > 0 && spareTime.TryUse() && handedOver.TryDequeue(out var item); left--)
        {
            try
            {
                item.Call(item.State);
            }
            catch (Exception exception)
            {
                Log.Error("A call from another thread", exception);
            }
        }
    }

    /// <summary>A wait of a routine. The routine goes on inside the call that ends the wait.</summary>
    private readonly record struct Waiter(Func<bool> IsDue, CancellationToken Token, TaskCompletionSource Done)
    {
        public bool TryEnd()
        {
            if (Token.IsCancellationRequested)
                return Done.TrySetCanceled(Token);
            try
            {
                if (!IsDue())
                    return false;
            }
            catch (Exception exception)
            {
                return Done.TrySetException(new InvalidOperationException("The awaited condition failed", exception));
            }
            return Done.TrySetResult();
        }
    }
}
