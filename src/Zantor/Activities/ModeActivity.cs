namespace Zantor.Activities;

/// <summary>
/// What the game as a whole is in: title, lobby or dungeon. It shows one page at a time. When it leaves, its pages,
/// the timers, the pooled scene objects in use and the registered views go with it.
/// </summary>
public abstract class ModeActivity : Activity
{
    // Modes of one class share it, one after the other; so it asks for the one that runs.
    private readonly ActivityQueue pages = new(static page => Framework.GetInstance().GetCurrentMode()?.OnPageFailed((PageActivity)page));

    /// <summary>The page that is shown; during a change still the one that leaves.</summary>
    public PageActivity? GetCurrentPage() => pages.GetCurrent() as PageActivity;

    /// <summary>Lets the current page leave and a page of this class enter after it. A mode that is over ignores it.</summary>
    public void ChangePage<TPage>()
        where TPage : PageActivity, new()
    {
        if (!IsFinished())
            pages.Replace(GetFramework().ClassObjectFactory.Allocate<TPage>());
    }

    protected override async Task OnEnter()
    {
        TaskOwner.Reserve();
        Runtime.Current.Tweens.CompleteAll();
        Runtime.Current.Tweens.KillAll();
        await Wait.NextFrame(GetCancellationToken());
    }

    protected override void OnUpdate(float deltaTime) { }

    /// <summary>A page could not enter or leave and is gone, which the log has told. Here the mode can lead the player elsewhere.</summary>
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
