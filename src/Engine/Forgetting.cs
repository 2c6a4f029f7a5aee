namespace Engine;

/// <summary>Starts a routine that nobody waits for. Its failure goes to the log; cancellation is not a failure.</summary>
public static class Forgetting
{
    public static async void Forget(this Task task)
    {
        try
        {
            await task;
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

    public static void Forget(this ValueTask task)
    {
        if (task.IsCompletedSuccessfully)
            task.GetAwaiter().GetResult();
        else
            task.AsTask().Forget();
    }
}
