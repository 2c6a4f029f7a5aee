namespace Game.Play;

/// <summary>All pages to which a mode can lead, and the popups on the way. What goes on there is the views' business.</summary>
public interface IPlayPages
{
    /// <summary>The home of the lobby.</summary>
    void OpenWorldMap(LobbyMode mode);

    void OpenBaseCamp(LobbyMode mode);

    void OpenRelics(LobbyMode mode);

    void OpenGear(LobbyMode mode);

    void OpenStore(LobbyMode mode);

    void OpenTower(LobbyMode mode);

    void OpenSummons(LobbyMode mode);

    /// <summary>Offers a dungeon.</summary>
    void OpenEntry(LobbyMode mode, in RowDungeon dungeon);

    /// <summary>Keys for relics are found in dungeons: asks whether the player wants to go there.</summary>
    void OfferWayToKeys(LobbyMode mode);

    void OfferGems(LobbyMode mode);

    /// <summary>One visit of a room.</summary>
    void OpenRoom(DungeonMode mode);

    /// <summary>What the run has brought.</summary>
    void OpenResult(DungeonMode mode);
}
