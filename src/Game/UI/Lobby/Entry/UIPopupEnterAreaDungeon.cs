namespace Game.UI.Lobby.Entry;

/// <summary>The popup from which the player enters a dungeon of the second world.</summary>
[InLobby]
public sealed class UIPopupEnterAreaDungeon : UIPopupEnter;
