using Game.UI.Items;

namespace Game.UI.Lobby.Quick;

/// <summary>Shows what a side run has brought that was not played.</summary>
public abstract class UIQuickSubDungeon : DropParade;

[InLobby]
public sealed class UIQuickSubDungeonHelicopter : UIQuickSubDungeon;

[InLobby]
public sealed class UIQuickSubDungeonBigPig : UIQuickSubDungeon;

[InLobby]
public sealed class UIQuickSubDungeonTreasure : UIQuickSubDungeon;
