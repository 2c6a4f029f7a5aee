/*
 * Gives funds their own view types and passes fundStep on as the label.
 */
using Game.UI.Store.Tracks;

namespace Game.UI.Store.Funds;

public sealed class UIFund : UITrackReward
{
    public UIFundStep? fundStep;

    protected override UITrackStep? Label => fundStep;
}

public sealed class UIFundStep : UITrackStep;

public sealed class UIFundLink : UITrackLink;
