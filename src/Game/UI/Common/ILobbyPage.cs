using Game.Play;

namespace Game.UI.Common;

/// <summary>A page to which a tab of the lobby's bar leads.</summary>
public interface ILobbyPage
{
    LobbyTabType Tab { get; }

    /// <summary>Called when the player presses the tab of the page that is already open.</summary>
    void OnTabAgain() { }
}
