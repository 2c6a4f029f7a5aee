using Game.UI.Items;

namespace Game.UI.Lobby.Idle;

/// <summary>Shows what an advertisement has added to the treasure.</summary>
[InLobby]
public sealed class UIIdleDungeonAdReward : DropParade;
