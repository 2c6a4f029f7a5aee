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
            // The object that has started the routine is gone, so the routine may end too.
        }
        catch (Exception exception)
        {
            Log.Error("A routine", exception);
        }
    }
}
