using Game.Play;
using Game.Sound;
using Game.UI.Common;
using Game.UI.Lobby.Tabs;

namespace Game.UI.Pages;

/// <summary>A page of the lobby that has one view. The view is open as long as the page.</summary>
public abstract class LobbyPage<TView> : PageActivity, ILobbyPage
    where TView : UIPage
{
    public abstract LobbyTabType Tab { get; }

    public TView? View => this.GetUIManager().FindPage<TView>();

    protected override async Task OnEnter()
    {
        await base.OnEnter();
        PlayTune();
        View?.Open();
        this.GetUIManager().FindObject<UILobbyTabGroup>()?.Open();   // the pages of summons hide the tabs, so they are shown again here
    }

    /// <summary>Plays the music of the page, which is that of the lobby unless a page overrides this.</summary>
    protected virtual void PlayTune() => this.GetSoundManager()?.PlayLobbyBgm();

    protected override void OnUpdate(float deltaTime) { }

    protected override Task OnLeave()
    {
        View?.Close();
        return Task.CompletedTask;
    }
}
