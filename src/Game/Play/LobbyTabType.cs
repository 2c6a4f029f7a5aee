namespace Game.Play;

/// <summary>The tabs of the lobby's bar, each with a page of its own. Layouts contain the names.</summary>
public enum LobbyTabType
{
    Store = 0,
    Equip = 1,
    Map = 2,
    BaseCamp = 3,
    Roguelike = 4,
}
