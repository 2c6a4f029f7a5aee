using Game.UI.Trials;

namespace Game.UI.Pages;

/// <summary>Before the tower.</summary>
public sealed class PageLobbyRoguelike : PageActivity
{
    public UIPageLobbyRoguelike? View => this.GetUIManager()?.FindPage<UIPageLobbyRoguelike>();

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
