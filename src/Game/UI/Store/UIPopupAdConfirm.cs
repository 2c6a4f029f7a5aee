using Game.Services.Ads;
using Game.UI.Common;

namespace Game.UI.Store;

/// <summary>Asks before an advertisement with a reward.</summary>
[InLobby, InRun]
public sealed class UIPopupAdConfirm : UIPopupDailyConfirm, IAdQuestion
{
    protected override string SkipKey => "ConfirmAd";
}
