using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>Starts a routine without waiting for it. A failure is logged; a cancellation is not a failure.</summary>
public static class Forgetting
{
    public static void Forget(this Task task) => new ValueTask(task).Forget();

    public static void Forget(this ValueTask task)
    {
        var awaiter = task.GetAwaiter();
        if (awaiter.IsCompleted)
            End(awaiter);
        else
            Forgotten.Begin(awaiter);
    }

    private static void End(ValueTaskAwaiter awaiter)
    {
        try
        {
            awaiter.GetResult();
        }
        catch (OperationCanceledException)
        {
            // The object that has started the routine is gone, so the routine may end too.
        }
        catch (Exception exception)
        {
            Log.Error("A routine", exception);
        }
    }

    /// <summary>Waits for the end of one routine after another, to log failures without allocating.</summary>
    private sealed class Forgotten
    {
        [ThreadStatic]
        private static Stack<Forgotten>? spare;

        private readonly Action end;
        private ValueTaskAwaiter awaiter;

        private Forgotten() => end = End;

        public static void Begin(ValueTaskAwaiter awaiter)
        {
            if (spare == null || !spare.TryPop(out var taken))
                taken = new Forgotten();
            taken.awaiter = awaiter;
            awaiter.UnsafeOnCompleted(taken.end);
        }

        private void End()
        {
            var ended = awaiter;
            awaiter = default;
            (spare ??= []).Push(this);
            Forgetting.End(ended);
        }
    }
}
