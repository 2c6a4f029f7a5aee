using System.Numerics;
using Game.Fights.Weapons.Damage;

namespace Game.Fights.Weapons;

/// <summary>Base of weapons whose shots take time to reach their target.</summary>
public abstract class AWeaponProjectile : AWeapon;

/// <summary>Fires in the direction that its holder faces.</summary>
public sealed class AWeaponProjectileDirection : AWeaponProjectile
{
    public int split = 1;
    public float randomDegree;   // the angle over which all shots but the first are spread at random
    public bool isEven;          // whether the shots are spread evenly over that angle, like a fan
    public bool fromMiddle;      // whether shots start at the holder's middle instead of the hand
    public float turnDegree;     // the angle by which every second shot is turned

    private bool isTurned;

    /// <summary>A jet with a mark comes out of a holder that stands still, so that it stays on its mark.</summary>
    public override bool IsUnderWay => HasShotsToCome && GetAim() != null;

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
            // The shot starts on the line through the holder's middle, since a large monster would otherwise shoot past the hero. It
            // never starts inside or behind a close target.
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

/// <summary>Fires at the point that the holder aims at, or near it.</summary>
public sealed class AWeaponProjectileTarget : AWeaponProjectile
{
    private const float ImpactGap = 2;
    private const float FarthestBack = 1;

    public int split = 1;
    public float randomRange;
    public float gap;                // the distance between several impacts: one lies on the aim, the others on both sides of it
    public float[][] wreaths = [];   // the radii of circles round the holder on which impacts lie, for each shot in turn
    public int spokes;               // the number of impacts on each circle, in straight rows; 0 fills the circle
    public Vector2 carpet;         // half the size of an area round the aim that is covered with impacts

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
        if (distances.Length > 1 && Vector3.Distance(middle, aim) > distances[^1] + (ImpactGap / 2))
            Lob(firePoint, aim);   // one more shot at a hero who stands outside of all circles, where he would be safe
        foreach (var distance in distances)
        {
            var count = CountLobs(distance);
            var first = (aim - middle).OnFloor().ToUnit();
            for (var i = 0; i < count; i++)
            {
                var way = first.Turned(360f / count * i);
                Lob(firePoint, FindWayOut(middle + (way * distance), -way, FarthestBack));   // moved out of walls, since inside a wall the impact would hurt nobody
            }
        }
        for (var x = ImpactGap / 2; x < 2 * carpet.X; x += ImpactGap)
        {
            for (var y = ImpactGap / 2; y < 2 * carpet.Y; y += ImpactGap)
                Lob(firePoint, aim + new Vector3(x - carpet.X, y - carpet.Y, 0));
        }
        var aside = split > 1 ? (aim - middle).OnFloor().ToUnit().Turned(this.GetRandom().Range(0, 1) == 0 ? 90 : -90) : Vector3.Zero;
        for (var i = 0; i < split && wreaths.Length == 0 && carpet == Vector2.Zero; i++)
        {
            var way = i % 2 == 0 ? -aside : aside;
            Lob(firePoint, FindWayOut(aim + (way * gap * ((i + 1) / 2)), -way, gap) + (Directions.Scatter() * randomRange));
        }
    }

    private int CountLobs(float distance) => spokes > 0 ? spokes : (int)(distance * MathF.Tau / ImpactGap);

    private void Lob(Vector3 from, Vector3 place) => this.Take<ADamage>(GetDamagePath())?.LaunchTo(this, from, place);
}
