using Game.Play;

namespace Game.UI.Pages;

/// <inheritdoc/>
public sealed class PlayPages : IPlayPages
{
    public void OpenWorldMap(LobbyMode mode) => mode.ChangePage<PageWorldMap>();

    public void OpenRoom(DungeonMode mode) => mode.ChangePage<PageDungeon>();

    public void OpenResult(DungeonMode mode) => mode.ChangePage<PageDungeonResult>();
}
