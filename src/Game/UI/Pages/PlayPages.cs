using Game.Play;
using Game.UI.Common;
using Game.UI.Lobby.Entry;
using Game.UI.Store.Money;

namespace Game.UI.Pages;

/// <inheritdoc/>
public sealed class PlayPages : IPlayPages
{
    public void OpenWorldMap(LobbyMode mode) => mode.ChangePage<PageWorldMap>();

    public void OpenBaseCamp(LobbyMode mode) => mode.ChangePage<PageLobbyBaseCamp>();

    public void OpenRelics(LobbyMode mode) => mode.ChangePage<PageLobbyRelic>();

    public void OpenGear(LobbyMode mode) => mode.ChangePage<PageLobbyEquip>();

    public void OpenStore(LobbyMode mode) => mode.ChangePage<PageLobbyStore>();

    public void OpenTower(LobbyMode mode) => mode.ChangePage<PageLobbyRoguelike>();

    public void OpenSummons(LobbyMode mode)
    {
        mode.GetUIManager().ShowLoading("");
        mode.ChangePage<PageSummonWeapon>();
    }

    public void OpenEntry(LobbyMode mode, in RowDungeon dungeon)
    {
        UIPopupEnter? door = dungeon.WorldType switch
        {
            WorldType.World1 => mode.GetUIManager().FindPopup<UIPopupEnterDungeonNew>(),
            WorldType.World2 => mode.GetUIManager().FindPopup<UIPopupEnterAreaDungeon>(),
            _ => null,
        };
        door?.OpenFor(dungeon.Id);
    }

    public void OfferWayToKeys(LobbyMode mode) =>
        mode.GetUIManager().FindPopup<UIPopupMessageBox>()?.ShowConfirmCancel("ConfirmGotoDungeonFromRelic", mode.OpenCurrentDungeonEntry, null);

    public void OfferGems(LobbyMode mode)
    {
        if (mode.HasStore())
            mode.GetUIManager().FindPopup<UIPopupCashIAP>()?.Open();
        else
            TooPoor.Tell(mode);
    }

    public void OpenRoom(DungeonMode mode) => mode.ChangePage<PageDungeon>();

    public void OpenResult(DungeonMode mode) => mode.ChangePage<PageDungeonResult>();
}
