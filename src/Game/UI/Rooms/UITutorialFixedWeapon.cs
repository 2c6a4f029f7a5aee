using Engine.UI;
using Game.UI.Common;

namespace Game.UI.Rooms;

/// <summary>How to make the big gun fire: shown in the first rooms as long as it does not.</summary>
[InRun]
public sealed class UITutorialFixedWeapon : UIObject
{
    public required Text txtHint;

    private bool isTooFar;

    /// <summary>Says what the player has to change: he walks, or he stands where the gun reaches nobody.</summary>
    public void Tell(bool tooFar)
    {
        if (isTooFar == tooFar)
            return;
        isTooFar = tooFar;
        Write();
    }

    protected override void Init()
    {
        Write();
        Close();
        this.GetUIManager().AddObject(this);
    }

    private void Write() => txtHint.SetLocalizedText(isTooFar ? "Hint_StepCloser" : "Hint_StandStill");
}
