using Game.UI.Common;
using Game.UI.Tower;

namespace Game.UI.Pages;

/// <summary>The page before the tower, where a climb begins.</summary>
public sealed class PageLobbyRoguelike : LobbyPage<UIPageLobbyRoguelike>
{
    public override LobbyTabType Tab => LobbyTabType.Roguelike;
}
