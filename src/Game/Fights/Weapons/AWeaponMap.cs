using System.Numerics;
using Game.Fights.Weapons.Damage;

namespace Game.Fights.Weapons;

/// <summary>Strikes at one of the places that the room has for it, instead of where its holder aims.</summary>
public sealed class AWeaponMap : AWeapon
{
    public float randomRange = 0.5f;

    public override void Shoot(Vector3 firePoint, Vector3 aim)
    {
        if (this.GetMode<IFightMode>()?.PickMapDamageNode()?.GetFirePosition() is { } place)
            this.Take<ADamage>(GetDamagePath())?.LaunchTo(this, place, place + (Directions.Scatter() * randomRange));
    }
}
