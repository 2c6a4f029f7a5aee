using System.Numerics;
using Game.Fights.Characters;
using Game.Fights.Weapons.Damage;

namespace Game.Fights.Weapons;

/// <summary>Makes a monster explode. It also explodes when it is shot, and then hurts everybody, other monsters included.</summary>
public sealed class AWeaponBomMob : AWeapon
{
    private const float FuseSec = 0.12f;   // the time between a hit and the explosion: short, so that explosions run through a crowd

    private readonly Cooldown fuse = new();

    public override void OnRestore()
    {
        fuse.Stop();
        base.OnRestore();
    }

    public override void Shoot(Vector3 firePoint, Vector3 aim)
    {
        if (GetOwner() is not { } owner || !(owner.GetHp() > 0))
            return;
        if (this.Take<ABomMob>(GetDamagePath()) is { } bomb)
        {
            bomb.LeaveArea(Legacy.Of(this, owner), owner.GetGroundPosition());
            bomb.LaunchTo(this, firePoint, aim);
        }
        owner.Restore();
    }

    public override void OnOwnerDead()
    {
        if (GetOwner() is not { } owner)
            return;
        var (strength, center, ground) = (Legacy.Of(this, owner), owner.GetCenterPosition(), owner.GetGroundPosition());
        fuse.Start(FuseSec, () =>
        {
            if (this.Take<ABomMob>(GetDamagePath()) is not { } bomb)
                return;
            bomb.Outlive(strength);
            bomb.LeaveArea(strength, ground);
            bomb.LaunchTo(null, center, center);
        });
    }
}
