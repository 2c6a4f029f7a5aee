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
    private readonly Stack<Waiter> spare = [];
    private readonly Thread mainThread = Thread.CurrentThread;

    internal Routines(SpareTime spareTime) => this.spareTime = spareTime;

    public bool IsMainThread => Thread.CurrentThread == mainThread;

    /// <summary>How many routines wait for the frame loop now.</summary>
    public int WaitingCount => waiting.Sum(list => list.Count);

    public override void Post(SendOrPostCallback call, object? state) => handedOver.Enqueue((call, state));

    public override void Send(SendOrPostCallback call, object? state)
    {
        if (!IsMainThread)
            throw new InvalidOperationException("Other threads may only post to the frame loop, not wait for it");
        call(state);
    }

    internal Waiter Enlist(FramePhase phase, CancellationToken token)
    {
        if (!spare.TryPop(out var waiter))
            waiter = new Waiter(this);
        waiter.Begin(token);
        waiting[(int)phase].Add(waiter);
        return waiter;
    }

    internal void Recycle(Waiter waiter) => spare.Push(waiter);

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
            if (!waiter.IsDue())
                list[kept++] = waiter;
            else
                waiter.Complete();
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
}
