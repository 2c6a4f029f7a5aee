namespace Zantor.Activities;

/// <summary>One page of a mode: what happens while the world map, the store or the dungeon is on the screen.</summary>
public abstract class PageActivity : Activity
{
    protected override Task OnEnter()
    {
        Runtime.Current.CleanUp();
        return Task.CompletedTask;
    }

    // Whichever page was left before, and however long that took.
    protected override void OnEntered() => GetFramework().GetUIManager().HideLoading();
}
