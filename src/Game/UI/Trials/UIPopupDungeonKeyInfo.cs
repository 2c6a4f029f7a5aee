namespace Game.UI.Trials;

/// <summary>Tells what the keys of a run are for.</summary>
public sealed class UIPopupDungeonKeyInfo : UIPopup;
