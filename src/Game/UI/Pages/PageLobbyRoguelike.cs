using Game.Play;
using Game.UI.Tower;

namespace Game.UI.Pages;

/// <summary>The page in front of the tower, where the player starts a climb.</summary>
public sealed class PageLobbyRoguelike : LobbyPage<UIPageLobbyRoguelike>
{
    public override LobbyTabType Tab => LobbyTabType.Roguelike;
}
