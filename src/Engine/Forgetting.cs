using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>Starts a routine that nobody waits for. Its failure goes to the log; cancellation is not a failure.</summary>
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
            // The owner went away; so may the routine.
        }
        catch (Exception exception)
        {
            Log.Error("A routine", exception);
        }
    }

    /// <summary>Waits for the end of a routine, then for that of another one.</summary>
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
