namespace Game.UI.Trials;

/// <summary>Explains the trials.</summary>
[InRun]
public sealed class UIPopupTrialInfo : UIPopup;
