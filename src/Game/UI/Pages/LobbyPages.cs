using Game.Play;
using Game.UI.Common;
using Game.UI.Lobby.Entry;
using Game.UI.Store.Money;

namespace Game.UI.Pages;

/// <summary>The ways through the lobby.</summary>
public static class LobbyPages
{
    public static void OpenWorldMapPage(this LobbyMode lobby) => lobby.ChangePage<PageWorldMap>();

    public static void OpenSummonPage(this LobbyMode lobby)
    {
        lobby.GetUIManager()?.ShowLoading("");
        lobby.ChangePage<PageSummonWeapon>();
    }

    public static void OpenRelicPage(this LobbyMode lobby) => lobby.ChangePage<PageLobbyRelic>();

    public static void OpenStorePage(this LobbyMode lobby) => lobby.ChangePage<PageLobbyStore>();

    public static void OpenGearPage(this LobbyMode lobby) => lobby.ChangePage<PageLobbyEquip>();

    public static void OpenTowerPage(this LobbyMode lobby) => lobby.ChangePage<PageLobbyRoguelike>();

    public static void OpenBaseCampPage(this LobbyMode lobby) => lobby.ChangePage<PageLobbyBaseCamp>();

    /// <summary>Offers the dungeon where the hero stands.</summary>
    public static void OpenCurrentDungeonEntry(this LobbyMode lobby)
    {
        var dungeon = DungeonQueries.FindDungeon(DataBase.Current.Tables, DataBase.Current.GetRecord().GetRecord(RecordType.CurrentDungeon, 0));
        UIPopupEnter? door = dungeon.WorldType switch
        {
            WorldType.World1 => lobby.GetUIManager()?.FindPopup<UIPopupEnterDungeonNew>(),
            WorldType.World2 => lobby.GetUIManager()?.FindPopup<UIPopupEnterAreaDungeon>(),
            _ => null,
        };
        door?.OpenFor(dungeon.Id);
    }

    /// <summary>Keys for relics are found in dungeons: asks whether the player wants to go there.</summary>
    public static void OfferWayToKeys(this LobbyMode lobby) =>
        lobby.GetUIManager()?.FindPopup<UIPopupMessageBox>()?.ShowConfirmCancel("ConfirmGotoDungeonFromRelic", lobby.OpenCurrentDungeonEntry, null);

    public static void OfferGems(this LobbyMode lobby) => lobby.GetUIManager()?.FindPopup<UIPopupCashIAP>()?.Open();
}
