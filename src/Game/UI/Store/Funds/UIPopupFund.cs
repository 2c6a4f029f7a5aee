using Game.Play.Tracks;
using Game.UI.Store.Tracks;

namespace Game.UI.Store.Funds;

/// <summary>One of the funds. It is filled when there is something new, and else stays as it was left.</summary>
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

    /// <summary>The next opening shows it anew.</summary>
    public void ResetSetUp() => shown = null;

    public override void RefreshPurchases()
    {
        base.RefreshPurchases();
        if (!IsOpen())
            ResetSetUp();
    }
}
