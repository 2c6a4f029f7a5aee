using Game.UI.Store.Tracks;

namespace Game.UI.Store.Funds;

/// <summary>One of the two tracks of a fund: free, or paid.</summary>
public sealed class UIFundLayer : UITrackLayer
{
    public FundLayer layer;
    public UIFund? prefabFund;

    protected override UITrackReward? Prefab => prefabFund;

    protected override bool IsFree => layer == FundLayer.Free;
}
