namespace Game.Services.Device;

/// <summary>Asks the player for a rating, once in the life of this installation.</summary>
public sealed class AReview : SceneObject
{
    private const string DoneKey = "Review";

    /// <summary>Shows the platform's rating form, and fails when it cannot. Without a form the player is not asked.</summary>
    public Func<Task>? ShowForm { get; set; }

    /// <param name="done">called when the player has seen the form</param>
    public void RequestReview(Action? done)
    {
        if (!Runtime.Current.Settings.Has(DoneKey) && ShowForm is { } form)
            Ask(form, done).Forget();
    }

    private static async Task Ask(Func<Task> form, Action? done)
    {
        using var pause = Runtime.Current.Clock.Hold();   // the game is paused while the rating form covers it
        try
        {
            await form();
        }
        catch (Exception exception)
        {
            Log.Warning($"[Review] {exception.Message}");   // the form could not be shown, so the player is asked another time
            return;
        }
        done?.Invoke();
        Runtime.Current.Settings.SetInt(DoneKey, 1);
    }
}
