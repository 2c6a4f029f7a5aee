namespace Game.Services.Device;

/// <summary>Asks the player for a rating, once in the life of this installation.</summary>
public sealed class AReview : SceneObject
{
    private const string DoneKey = "Review";

    /// <summary>Shows the platform's rating form and fails when it cannot. Without one nobody is asked.</summary>
    public Func<Task>? ShowForm { get; set; }

    /// <param name="done">Called when the player has seen the form.</param>
    public void RequestReview(Action? done)
    {
        if (!Runtime.Current.Settings.Has(DoneKey) && ShowForm is { } form)
            Ask(form, done).Forget();
    }

    private static async Task Ask(Func<Task> form, Action? done)
    {
        using var pause = Runtime.Current.Clock.Hold();   // what his way home has to show waits for him
        try
        {
            await form();
        }
        catch (Exception exception)
        {
            Log.Warning($"[Review] {exception.Message}");   // asked again another time
            return;
        }
        done?.Invoke();
        Runtime.Current.Settings.SetInt(DoneKey, 1);
    }
}
