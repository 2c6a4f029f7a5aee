using Game.UI.Store;

namespace Game.UI.Pages;

/// <summary>The shop.</summary>
public sealed class PageLobbyStore : LobbyPage<UIPageLobbyStore>;
