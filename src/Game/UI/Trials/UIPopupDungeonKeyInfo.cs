namespace Game.UI.Trials;

/// <summary>Tells what the keys of a run are for.</summary>
[InLobby, InRun]
public sealed class UIPopupDungeonKeyInfo : UIPopup;
