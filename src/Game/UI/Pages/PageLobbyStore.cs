using Game.UI.Store;

namespace Game.UI.Pages;

/// <summary>The shop.</summary>
public sealed class PageLobbyStore : PageActivity
{
    public UIPageLobbyStore? View => this.GetUIManager()?.FindPage<UIPageLobbyStore>();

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
