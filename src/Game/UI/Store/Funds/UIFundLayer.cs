using Game.UI.Store.Tracks;

namespace Game.UI.Store.Funds;

/// <summary>One of the two rows of rewards for the same progress: the free one or the paid one.</summary>
public sealed class UIFundLayer : UITrackLayer
{
    public FundLayer layer;
    public UIFund? prefabFund;

    protected override UITrackReward? Prefab => prefabFund;

    protected override bool IsFree => layer == FundLayer.Free;
}
