namespace Zantor.Activities;

/// <summary>One page of a mode: what happens while the world map, the store or the dungeon is on the screen.</summary>
public abstract class PageActivity : Activity
{
    protected override Task OnEnter()
    {
        GC.Collect(2, GCCollectionMode.Optimized, blocking: false);
        return Task.CompletedTask;
    }
}
