namespace Game.Play;

/// <summary>The pages to which the modes lead by themselves. What goes on there is the views' business.</summary>
public interface IPlayPages
{
    /// <summary>The home of the lobby.</summary>
    void OpenWorldMap(LobbyMode mode);

    /// <summary>One visit of a room.</summary>
    void OpenRoom(DungeonMode mode);

    /// <summary>What the run has brought.</summary>
    void OpenResult(DungeonMode mode);
}
