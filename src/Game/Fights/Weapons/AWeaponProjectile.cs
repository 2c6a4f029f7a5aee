using System.Numerics;
using Game.Fights.Weapons.Damage;

namespace Game.Fights.Weapons;

/// <summary>A weapon whose shots take their time.</summary>
public abstract class AWeaponProjectile : AWeapon;

/// <summary>Fires to where its owner faces.</summary>
public sealed class AWeaponProjectileDirection : AWeaponProjectile
{
    public int split = 1;
    public float randomDegree;   // the cone of all but the first
    public bool isEven;          // a fan over the whole cone instead of chance
    public bool fromMiddle;      // of its owner, wherever his hand is
    public float turnDegree;     // every second shot is turned by so much

    private bool isTurned;

    protected override int ShotsAtOnce => Math.Max(base.ShotsAtOnce, 4 * split);

    public override void OnAllocate()
    {
        base.OnAllocate();
        isTurned = false;
    }

    public override void Shoot(Vector3 firePoint, Vector3 aim)
    {
        var direction = (aim - firePoint).ToUnit();
        if (GetOwner() is { } owner)
        {
            // On the line from its middle, or a large one would shoot past the hero; and not behind a target that is near, nor inside it.
            direction = owner.GetDirection();
            var (middle, target) = (owner.GetCenterPosition(), owner.GetTarget());
            var ahead = fromMiddle ? 0 : MathF.Max(0, Vector3.Dot(firePoint - middle, direction));
            if (target != null && Vector3.Distance(middle, target.GetAimPoint()) < ahead + target.GetRadius())
                ahead = 0;
            firePoint = middle + (direction * ahead);
        }
        if (isTurned)
            direction = direction.Turned(turnDegree);
        isTurned = !isTurned;
        if (isEven)
        {
            for (var i = 0; i < split; i++)
                Fire(firePoint, direction.Turned(randomDegree * ((i / (split - 1f)) - 0.5f)));
            return;
        }
        Fire(firePoint, direction);
        for (var i = 1; i < split; i++)
            Fire(firePoint, direction.Turned(this.GetRandom().Range(-randomDegree / 2, randomDegree / 2)).OnFloor().ToUnit());
    }

    private void Fire(Vector3 from, Vector3 direction) => this.Take<ADamage>(GetDamagePath())?.Launch(this, from, direction);
}

/// <summary>Fires to the point that it aims at, or near it.</summary>
public sealed class AWeaponProjectileTarget : AWeaponProjectile
{
    private const float Gap = 2;   // between two lobs of a wreath or carpet
    private const float FarthestBack = 1;

    public int split = 1;
    public float randomRange;
    public float[][] wreaths = [];   // of one shot after the other: so far from its owner, evenly to all sides, the first of them toward his aim
    public int spokes;               // so many lobs in each wreath, one behind the other, instead of as many as close it
    public Vector2 carpet;         // half as large as the ground that it covers round its aim

    private int shots;

    protected override int ShotsAtOnce => Math.Max(base.ShotsAtOnce, Math.Max((int)(carpet.X * carpet.Y), wreaths.Sum(wreath => wreath.Sum(CountLobs))));

    public override void OnAllocate()
    {
        base.OnAllocate();
        shots = 0;
    }

    public override void Shoot(Vector3 firePoint, Vector3 aim)
    {
        var middle = GetOwner()?.GetGroundPosition() ?? aim;
        var distances = wreaths.Length > 0 ? wreaths[shots++ % wreaths.Length] : [];
        if (distances.Length > 1 && Vector3.Distance(middle, aim) > distances[^1] + (Gap / 2))
            Lob(firePoint, aim);   // nobody watches from outside
        foreach (var distance in distances)
        {
            var count = CountLobs(distance);
            var first = (aim - middle).OnFloor().ToUnit();
            for (var i = 0; i < count; i++)
            {
                var way = first.Turned(360f / count * i);
                Lob(firePoint, FindWayOut(middle + (way * distance), -way, FarthestBack));   // in a wall it would hurt nobody
            }
        }
        for (var x = Gap / 2; x < 2 * carpet.X; x += Gap)
        {
            for (var y = Gap / 2; y < 2 * carpet.Y; y += Gap)
                Lob(firePoint, aim + new Vector3(x - carpet.X, y - carpet.Y, 0));
        }
        for (var i = 0; i < split && wreaths.Length == 0 && carpet == Vector2.Zero; i++)
            Lob(firePoint, aim + (Directions.Scatter() * randomRange));
    }

    private int CountLobs(float distance) => spokes > 0 ? spokes : (int)(distance * MathF.Tau / Gap);

    private void Lob(Vector3 from, Vector3 place) => this.Take<ADamage>(GetDamagePath())?.LaunchTo(this, from, place);
}
