using Game.Play.Tracks;
using Game.UI.Store.Tracks;

namespace Game.UI.Store.Funds;

/// <summary>
/// A popup with the free and the paid rewards for one kind of progress. It is only filled again when that progress has changed; otherwise it opens as the
/// player has left it, for example scrolled.
/// </summary>
public abstract class UIPopupFund : UIPopupTrack
{
    private (int Progress, int OpenSteps)? shown;

    public abstract FundCategory Category { get; }

    protected override RewardTrack Track => new FundTrack(Category);

    protected override void OnOpen()
    {
        base.OnOpen();
        var state = (DataBase.Current.GetStore().GetStoreFund().GetFundItem(Category).GetProgress(), Track.Steps.Count(Track.IsOpen));
        if (state == shown)
            return;
        SetUp();
        LogAdExposure();
        shown = state;
    }

    /// <summary>Makes the next opening fill the popup again.</summary>
    public void ResetSetUp() => shown = null;

    public override void RefreshPurchases()
    {
        base.RefreshPurchases();
        if (!IsOpen())
            ResetSetUp();
    }
}
