using Engine.UI;
using Game.UI.Common;

namespace Game.UI.Rooms;

/// <summary>Tells new players how to make the large gun fire, for as long as it does not.</summary>
[InRun]
public sealed class UITutorialFixedWeapon : UIObject
{
    public required Text txtHint;

    private bool isTooFar;

    /// <summary>Tells the player what to change: either the hero is walking, or all monsters are out of the gun's range.</summary>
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
