namespace Game.UI.Lobby.Entry;

/// <summary>The door to a dungeon of the second world.</summary>
[InLobby]
public sealed class UIPopupEnterAreaDungeon : UIPopupEnter;
