using Game.UI.Store.Tracks;

namespace Game.UI.Store.Pass;

/// <summary>One of the two rows of rewards in the season pass: the free one or the paid one.</summary>
public sealed class UIBattlePassLayer : UITrackLayer
{
    public BattlePassLayer layer;
    public UIBattlePass? prefabBattlePass;

    protected override UITrackReward? Prefab => prefabBattlePass;

    protected override bool IsFree => layer == BattlePassLayer.Free;
}
