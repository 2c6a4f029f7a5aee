namespace Game.UI.Trials;

[InRun]
public sealed class UIPopupTrialInfo : UIPopup;
