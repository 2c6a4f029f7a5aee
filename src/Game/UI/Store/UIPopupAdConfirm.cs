using Game.UI.Common;

namespace Game.UI.Store;

/// <summary>Asks before an advertisement with a reward.</summary>
[InLobby, InRun]
public sealed class UIPopupAdConfirm : UIPopupDailyConfirm
{
    protected override string SkipKey => "ConfirmAd";
}
