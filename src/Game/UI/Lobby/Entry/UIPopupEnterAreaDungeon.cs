namespace Game.UI.Lobby.Entry;

/// <summary>The door to a dungeon of the second world.</summary>
public sealed class UIPopupEnterAreaDungeon : UIPopupEnter;
