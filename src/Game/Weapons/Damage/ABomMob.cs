using System.Numerics;

namespace Game.Weapons.Damage;

/// <summary>The blast of a monster that gives itself up.</summary>
public sealed class ABomMob : ADamage
{
    public override void LaunchTo(AWeapon? launcher, Vector3 from, Vector3 to)
    {
        SetWeapon(launcher);
        Transform.Position = launcher?.GetOwner()?.GetCenterPosition() ?? from;
        Explode();
        this.Restore();
    }
}
