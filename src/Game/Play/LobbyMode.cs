namespace Game.Play;

/// <summary>Between two runs: world map, camp and menus. It is still empty.</summary>
public sealed class LobbyMode : PlayMode
{
    protected override async Task OnEnter()
    {
        await base.OnEnter();
        this.GetUIManager()?.HideLoading();
    }
}
