using Game.UI.Store.Tracks;

namespace Game.UI.Store.Pass;

public sealed class UIBattlePass : UITrackReward
{
    public UIBattlePassStep? passStep;

    protected override UITrackStep? Label => passStep;
}

public sealed class UIBattlePassStep : UITrackStep;

public sealed class UIBattlePassLink : UITrackLink;
