using Game.UI.Items;

namespace Game.UI.Lobby.Idle;

/// <summary>Shows what the player has got in addition for watching an advertisement in the idle dungeon, which collects loot by itself.</summary>
[InLobby]
public sealed class UIIdleDungeonAdReward : DropParade;
