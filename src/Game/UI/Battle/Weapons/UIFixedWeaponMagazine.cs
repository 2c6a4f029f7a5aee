using Engine.UI;
using Game.Fights;
using Game.Fights.Characters;

namespace Game.UI.Battle.Weapons;

/// <summary>The magazine of the hero's large gun, shown beside the hero.</summary>
public sealed class UIFixedWeaponMagazine : UIMagazine
{
    protected override void Init()
    {
        Entity.GetOrAdd<CanvasGroup>().TakesTouches = false;
        this.GetUIManager().AddObject(this);
        Close();
    }

    // Moves the magazine after the camera has moved, so that it stays beside the hero even while the camera shakes.
    protected override void OnAfterFrame(float frameTime)
    {
        if (this.GetPlayer()?.GetBone(BoneType.UIMagazine) is { } bone)
            Transform.Position = bone.GetScreenPosition();
    }
}
