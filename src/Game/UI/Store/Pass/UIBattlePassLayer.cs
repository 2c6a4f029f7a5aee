using Game.UI.Store.Tracks;

namespace Game.UI.Store.Pass;

/// <summary>One side of the pass.</summary>
public sealed class UIBattlePassLayer : UITrackLayer
{
    public BattlePassLayer layer;
    public UIBattlePass? prefabBattlePass;

    protected override UITrackReward? Prefab => prefabBattlePass;

    protected override bool IsFree => layer == BattlePassLayer.Free;
}
