namespace Game.UI.Common;

public enum LobbyTabType
{
    Store = 0,
    Equip = 1,
    Map = 2,
    BaseCamp = 3,
    Roguelike = 4,
}

/// <summary>A page to which a tab of the lobby's bar leads.</summary>
public interface ILobbyPage
{
    LobbyTabType Tab { get; }

    /// <summary>Called when the player presses the tab of the page that is already open.</summary>
    void OnTabAgain() { }
}
