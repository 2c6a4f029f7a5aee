namespace Zantor.Activities;

/// <summary>One page of a mode: what happens while the world map, the store or the dungeon is on the screen.</summary>
public abstract class PageActivity : Activity
{
    /// <summary>For what the player has to do before the page goes on: ends as well when the page has to make room for another.</summary>
    public Task Until(Func<bool> condition) => Wait.Until(() => IsFinished() || condition()).AsTask();

    protected override Task OnEnter()
    {
        Runtime.Current.CleanUp();
        return Task.CompletedTask;
    }

    // Whichever page was left before, and however long that took.
    protected override void OnEntered() => GetFramework().GetUIManager().HideLoading();
}
