using Game.UI.Common;

namespace Game.UI.Tower;

/// <summary>Asks before a trial with locked chests, if the player has no key for them.</summary>
[InRun]
public sealed class UIPopupTrialConfirm : UIPopupDailyConfirm
{
    protected override string SkipKey => "ConfirmTrial";
}
