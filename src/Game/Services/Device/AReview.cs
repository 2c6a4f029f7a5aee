namespace Game.Services.Device;

/// <summary>Asks the player for a rating, once in the life of this installation.</summary>
public sealed class AReview : SceneObject
{
    private const string DoneKey = "Review";

    private Action? wish;   // set while a question waits for a quiet moment: what to do when the player has seen the form

    /// <summary>Shows the platform's rating form, and fails when it cannot. Without a form the player is not asked.</summary>
    public Func<Task>? ShowForm { get; set; }

    /// <summary>Lets the player be asked at the next quiet moment.</summary>
    /// <param name="done">called when the player has seen the form</param>
    public void RequestReview(Action? done) => wish = Runtime.Current.Settings.Has(DoneKey) ? null : done ?? (static () => { });

    /// <summary>Asks the player, if this has been requested. Called when nothing else is on the screen.</summary>
    public async Task Ask()
    {
        if (ShowForm is not { } form || wish is not { } done)
            return;
        wish = null;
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
        done();
        Runtime.Current.Settings.SetInt(DoneKey, 1);
    }
}
