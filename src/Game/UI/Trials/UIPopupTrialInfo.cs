namespace Game.UI.Trials;

/// <summary>Explains the trials.</summary>
public sealed class UIPopupTrialInfo : UIPopup;
