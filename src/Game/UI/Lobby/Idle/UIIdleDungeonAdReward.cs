using Game.UI.Items;

namespace Game.UI.Lobby.Idle;

/// <summary>Shows what an advertisement has added to the idle dungeon's reward.</summary>
[InLobby]
public sealed class UIIdleDungeonAdReward : DropParade;
