using Engine.UI;
using Game.UI.Common;

namespace Game.UI.Rooms;

/// <summary>Tells new players why the large gun does not fire. Shown until it fires.</summary>
[InRun]
public sealed class UITutorialFixedWeapon : UIObject
{
    public required Text txtHint;

    private bool isTooFar;

    /// <summary>Chooses the hint: the hero must step closer if all monsters are out of the gun's range, and otherwise stand still.</summary>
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
