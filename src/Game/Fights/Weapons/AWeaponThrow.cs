using System.Numerics;
using Game.Fights.Weapons.Damage;

namespace Game.Fights.Weapons;

/// <summary>Throws grenades. Each throw leaves the hand at once, without waiting for a clip.</summary>
public sealed class AWeaponThrow : AWeaponProjectile
{
    private const float AnyTime = 1000;

    protected override int ShotsAtOnce => 2;   // the number of grenades in the pool; few, since the hero may find another kind during a fight

    public override void Shoot(Vector3 firePoint, Vector3 aim) => this.Take<ADamage>(GetDamagePath())?.LaunchTo(this, firePoint, aim);

    public void ThrowAt(Vector3 point)
    {
        SetAim(point);
        TryFire(AnyTime);
        AniEventFire(0);
    }

    protected override int ShownSize => GetMagazine().GetSize();
}
