namespace Game.UI.Tower;

[InRun]
public sealed class UIPopupTrialInfo : UIPopup;
