using Game.UI.Store.Tracks;

namespace Game.UI.Store.Pass;

/// <summary>One of the two tracks of the season pass: free, or paid.</summary>
public sealed class UIBattlePassLayer : UITrackLayer
{
    public BattlePassLayer layer;
    public UIBattlePass? prefabBattlePass;

    protected override UITrackReward? Prefab => prefabBattlePass;

    protected override bool IsFree => layer == BattlePassLayer.Free;
}
