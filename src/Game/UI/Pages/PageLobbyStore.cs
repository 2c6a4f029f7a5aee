using Game.Sound;
using Game.UI.Store;

namespace Game.UI.Pages;

/// <summary>The shop.</summary>
public sealed class PageLobbyStore : LobbyPage<UIPageLobbyStore>
{
    protected override async Task OnEnter()
    {
        await base.OnEnter();
        this.GetSoundManager()?.PlayCue(nameof(PageLobbyStore), "openSound");
    }
}
