using Game.Play;
using Game.UI.Gear;

namespace Game.UI.Pages;

/// <summary>The hero's gear. Whoever chooses another hero there meets it when he leaves.</summary>
public sealed class PageLobbyEquip : PageActivity
{
    private int enterHeroId;

    public LobbyMode? Mode => this.GetMode<LobbyMode>();

    public UIPageLobbyEquipNew? View => this.GetUIManager()?.FindPage<UIPageLobbyEquipNew>();

    protected override async Task OnEnter()
    {
        await base.OnEnter();
        enterHeroId = HeroStrength.SelectedHero;
        View?.Open();
    }

    protected override void OnUpdate(float deltaTime) { }

    protected override async Task OnLeave()
    {
        if (HeroStrength.SelectedHero != enterHeroId && Mode is { } lobby)
            await lobby.ChangePlayer(HeroStrength.SelectedHero);
        View?.Close();
    }
}
