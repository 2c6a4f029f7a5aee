using Game.UI.Common;

namespace Game.UI.Tower;

/// <summary>Asks a player without a key whether to begin a trial all the same, although its chests are locked.</summary>
[InRun]
public sealed class UIPopupTrialConfirm : UIPopupDailyConfirm
{
    protected override string SkipKey => "ConfirmTrial";
}
