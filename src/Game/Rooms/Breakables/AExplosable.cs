using System.Numerics;
using Engine.Physics;
using Game.Fights.Characters;

namespace Game.Rooms.Breakables;

/// <summary>Goes off when it breaks, and hits everything around.</summary>
public sealed class AExplosable : ADestructible
{
    public required Entity explosion;   // its clip calls Explode
    public float radius = 1;
    public int damage = 500;

    private readonly List<Collider> near = [];
    private readonly List<RayHit> hits = [];
    private readonly HashSet<IHittable> struck = [];

    protected override void Init()
    {
        base.Init();
        explosion.SetActive(false);
    }

    public void Explode()
    {
        if (!IsAlive)
            return;
        explosion.SetActive(false);
        base.Break();
        var (physics, place) = (Runtime.Current.Physics, Transform.Position.Flat());
        physics.OverlapCircle(place, radius, CollisionLayers.AllMask, near);
        foreach (var collider in near)
        {
            var direction = (collider.Transform.Position - Transform.Position).OnFloor().ToUnit();
            physics.RaycastAll(place, direction.Flat(), radius, CollisionLayers.AllMask, hits);
            foreach (var hit in hits)
            {
                if (hit.Collider.Exists() && hit.Collider.Entity.Get<IHittable>() is { } target && struck.Add(target))
                    Strike(target, new Vector3(hit.Point, 0), direction);
            }
        }
        struck.Clear();
    }

    protected override void Break() => explosion.SetActive(true);

    private void Strike(IHittable target, Vector3 at, Vector3 direction) => target.Hit(new HitInfo
    {
        HitPoint = at,
        Direction = direction,
        Force = 1,
        Damage = damage,
        HitType = HitType.Normal,
    });
}
