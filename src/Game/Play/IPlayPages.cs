namespace Game.Play;

/// <summary>Opens the pages and popups to which the modes lead. The views decide what happens there.</summary>
public interface IPlayPages
{
    /// <summary>Opens the page to which a tab of the lobby leads.</summary>
    void Open(LobbyMode mode, LobbyTabType tab);

    void OpenRelics(LobbyMode mode);

    void OpenSummons(LobbyMode mode);

    void OpenEntry(LobbyMode mode, in RowDungeon dungeon);

    /// <summary>Asks whether the player wants to go to a dungeon, where keys for relics are found.</summary>
    void OfferWayToKeys(LobbyMode mode);

    void OfferGems(LobbyMode mode);

    /// <summary>Opens the page for one visit of a room.</summary>
    void OpenRoom(DungeonMode mode);

    void OpenResult(DungeonMode mode);
}
