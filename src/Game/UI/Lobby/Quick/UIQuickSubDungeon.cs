using Game.UI.Items;

namespace Game.UI.Lobby.Quick;

/// <summary>Shows the reward of a side run (a short dungeon) that was cleared without being played.</summary>
public abstract class UIQuickSubDungeon : DropParade;

[InLobby]
public sealed class UIQuickSubDungeonHelicopter : UIQuickSubDungeon;

[InLobby]
public sealed class UIQuickSubDungeonBigPig : UIQuickSubDungeon;

[InLobby]
public sealed class UIQuickSubDungeonTreasure : UIQuickSubDungeon;
