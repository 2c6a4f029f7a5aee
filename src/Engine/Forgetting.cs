namespace Engine;

/// <summary>Starts a routine without waiting for it. A failure is logged; a cancellation is not a failure.</summary>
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
            // Not a failure: a routine is cancelled when the object that has started it is gone.
        }
        catch (Exception exception)
        {
            Log.Error("A routine", exception);
        }
    }
}
