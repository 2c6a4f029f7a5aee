namespace Game.UI.Items;

/// <summary>Tells what opens what: chests, and doors of a run.</summary>
[InLobby, InRun]
public sealed class UIPopupDungeonKeyInfo : UIPopup;
