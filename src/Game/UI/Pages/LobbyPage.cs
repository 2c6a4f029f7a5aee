namespace Game.UI.Pages;

/// <summary>A page of the lobby that is there for its view, which is open as long as the page.</summary>
public abstract class LobbyPage<TView> : PageActivity
    where TView : UIPage
{
    public TView? View => this.GetUIManager()?.FindPage<TView>();

    protected override async Task OnEnter()
    {
        await base.OnEnter();
        View?.Open();
    }

    protected override void OnUpdate(float deltaTime) { }

    protected override Task OnLeave()
    {
        View?.Close();
        return Task.CompletedTask;
    }
}
