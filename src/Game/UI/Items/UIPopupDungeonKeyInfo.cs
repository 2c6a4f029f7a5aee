namespace Game.UI.Items;

/// <summary>Explains which key opens which chests and doors of a run.</summary>
[InLobby, InRun]
public sealed class UIPopupDungeonKeyInfo : UIPopup;
