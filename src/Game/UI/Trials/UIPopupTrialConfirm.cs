using Game.UI.Common;

namespace Game.UI.Trials;

/// <summary>Asks before a trial costs energy.</summary>
[InRun]
public sealed class UIPopupTrialConfirm : UIPopupDailyConfirm
{
    protected override string SkipKey => "ConfirmTrial";
}
