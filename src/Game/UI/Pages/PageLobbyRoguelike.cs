using Game.UI.Common;
using Game.UI.Trials;

namespace Game.UI.Pages;

/// <summary>Before the tower.</summary>
public sealed class PageLobbyRoguelike : LobbyPage<UIPageLobbyRoguelike>
{
    public override LobbyTabType Tab => LobbyTabType.Roguelike;
}
