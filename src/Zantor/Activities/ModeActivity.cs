namespace Zantor.Activities;

/// <summary>
/// The state of the whole game: title, lobby or dungeon. A mode shows one page at a time. When it leaves, its pages, the timers, the pooled
/// scene objects in use and the registered views end with it.
/// </summary>
public abstract class ModeActivity : Activity
{
    private readonly ActivityQueue pages;

    protected ModeActivity() => pages = new ActivityQueue(failed => OnPageFailed((PageActivity)failed));

    /// <summary>The page that is shown; during a change the one that is leaving.</summary>
    public PageActivity? GetCurrentPage() => pages.GetCurrent() as PageActivity;

    /// <summary>Replaces the current page by one of this class. Does nothing when the mode is already ending.</summary>
    public void ChangePage<TPage>()
        where TPage : PageActivity, new()
    {
        if (!IsFinished())
            pages.Replace(new TPage());
    }

    protected override async Task OnEnter()
    {
        Runtime.Current.Tweens.CompleteAll();
        Runtime.Current.Tweens.KillAll();
        await Wait.NextFrame(GetCancellationToken());
    }

    protected override void OnUpdate(float deltaTime) { }

    /// <summary>
    /// Called when a page could not enter or leave and was dropped. The failure is already logged; the mode can lead the player elsewhere here.
    /// </summary>
    protected virtual void OnPageFailed(PageActivity page) => GetFramework().GetUIManager().HideLoading();

    protected override async Task OnLeave()
    {
        pages.Clear();
        await Wait.Until(IsIdle);
        GetFramework().GetTimerManager().Clear();
        GetFramework().SceneObjectFactory.Clear();
        GetFramework().GetUIManager().Clear();
    }

    private bool IsIdle() => pages.IsIdle();
}
