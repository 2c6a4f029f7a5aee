using Game.UI.Common;

namespace Game.UI.Trials;

/// <summary>Asks before a trial whose locked chests the player cannot open.</summary>
[InRun]
public sealed class UIPopupTrialConfirm : UIPopupDailyConfirm
{
    protected override string SkipKey => "ConfirmTrial";
}
