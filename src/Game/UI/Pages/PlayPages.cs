using Game.Play;
using Game.UI.Common;
using Game.UI.Lobby.Entry;
using Game.UI.Store.Money;

namespace Game.UI.Pages;

/// <inheritdoc/>
public sealed class PlayPages : IPlayPages
{
    private static readonly Dictionary<LobbyTabType, Action<LobbyMode>> tabs = new()
    {
        [LobbyTabType.Store] = mode => mode.ChangePage<PageLobbyStore>(),
        [LobbyTabType.Equip] = mode => mode.ChangePage<PageLobbyEquip>(),
        [LobbyTabType.Map] = mode => mode.ChangePage<PageWorldMap>(),
        [LobbyTabType.BaseCamp] = mode => mode.ChangePage<PageLobbyBaseCamp>(),
        [LobbyTabType.Roguelike] = mode => mode.ChangePage<PageLobbyRoguelike>(),
    };

    public void Open(LobbyMode mode, LobbyTabType tab) => tabs[tab](mode);

    public void OpenRelics(LobbyMode mode) => mode.ChangePage<PageLobbyRelic>();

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
