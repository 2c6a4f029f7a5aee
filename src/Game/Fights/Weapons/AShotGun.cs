using System.Numerics;
using Game.Fights.Weapons.Damage;

namespace Game.Fights.Weapons;

public sealed class AShotGun : AWeaponHitRay
{
    private const float MaxDegreesOffFacing = 10;

    public int split;      // the number of pellets
    public float degree;   // the angle of the whole spread, in degrees

    public override void Shoot(Vector3 firePoint, Vector3 aim)
    {
        WeaponFacing.AlignShot(this, ref firePoint, ref aim, MaxDegreesOffFacing);
        var way = (aim - firePoint).OnFloor();
        Fire(firePoint, aim + way);
        var radius = MathF.Tan(degree * MathF.PI / 180) * way.Length() * 0.5f;
        for (var i = 1; i < split; i++)
            Fire(firePoint, aim + (Directions.Scatter() * radius));
    }

    private void Fire(Vector3 from, Vector3 to) => this.Take<AHitRay>(GetDamagePath())?.LaunchTo(this, from, to);
}
