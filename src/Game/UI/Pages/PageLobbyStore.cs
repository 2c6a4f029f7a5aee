using Game.Play;
using Game.Sound;
using Game.UI.Store;

namespace Game.UI.Pages;

public sealed class PageLobbyStore : LobbyPage<UIPageLobbyStore>
{
    public override LobbyTabType Tab => LobbyTabType.Store;

    protected override async Task OnEnter()
    {
        await base.OnEnter();
        this.GetSoundManager()?.PlayCue(nameof(PageLobbyStore), "openSound");
    }
}
