using Game.Fights;
using Game.Fights.Characters;

namespace Game.UI.Battle.Weapons;

/// <summary>The magazine of the large gun, beside the hero.</summary>
public sealed class UIFixedWeaponMagazine : UIMagazine
{
    protected override void Init()
    {
        base.Init();
        this.GetUIManager()?.AddObject(this);
        Close();
    }

    protected override void Tick(float deltaTime)
    {
        if (this.GetPlayer()?.GetBone(BoneType.UIMagazine) is { } bone)
            Transform.Position = bone.GetScreenPosition();
    }
}
