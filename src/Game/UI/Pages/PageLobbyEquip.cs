using Game.Play;
using Game.UI.Gear;

namespace Game.UI.Pages;

/// <summary>The page of the hero's gear. If the player chooses another hero here, the map shows that hero afterwards.</summary>
public sealed class PageLobbyEquip : LobbyPage<UIPageLobbyEquipNew>
{
    private int enterHeroId;

    public override LobbyTabType Tab => LobbyTabType.Equip;

    public LobbyMode? Mode => this.GetMode<LobbyMode>();

    protected override Task OnEnter()
    {
        enterHeroId = DataBase.Current.SelectedHero;
        return base.OnEnter();
    }

    protected override async Task OnLeave()
    {
        if (DataBase.Current.SelectedHero != enterHeroId && Mode is { } lobby)
            await lobby.ChangePlayer(DataBase.Current.SelectedHero);
        await base.OnLeave();
    }
}
