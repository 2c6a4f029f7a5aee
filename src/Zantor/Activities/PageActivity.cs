namespace Zantor.Activities;

/// <summary>One page of a mode: what happens while the world map, the store or the dungeon is on the screen.</summary>
public abstract class PageActivity : Activity
{
    /// <summary>Waits until a condition is met, usually by something that the player does. Also ends when the page has to make room for another one.</summary>
    public Task Until(Func<bool> condition) => Wait.Until(() => IsFinished() || condition());

    protected override Task OnEnter()
    {
        Runtime.Current.CleanUp();
        return Task.CompletedTask;
    }

    // Hides the loading view, which may still be open from the page before.
    protected override void OnEntered() => GetFramework().GetUIManager().HideLoading();
}
