namespace Game.Data.Lobby;

/// <summary>Reads and changes everything outside a run.</summary>
public readonly struct LobbyDataWrapper(LobbyData data)
{
    private readonly LobbyData _data = data;
}
