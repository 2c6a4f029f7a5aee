using System.Numerics;
using Engine.Physics;
using Game.Fights.Characters;
using Game.Fights.Effects;
using Game.Fights.Weapons.Aims;

namespace Game.Rooms.Breakables;

/// <summary>Furniture that explodes when it breaks, and hits everything around.</summary>
public sealed class AExplosable : ADestructible
{
    private const float ShakeOfRadius = 0.12f;

    public required Entity explosion;   // its animation calls Explode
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
        AEffect.Show(this, "Effect/Bomb_Explosion", Transform.Position, size: radius);
        this.GetCamera()?.ShakeAt(Transform.Position, ShakeOfRadius * radius);
        var (physics, place) = (Runtime.Current.Physics, Transform.Position.Flat());
        physics.OverlapCircle(place, radius, CollisionLayers.AllMask, near);
        foreach (var collider in near)
        {
            var direction = new Vector3(collider.Center - place, 0).ToUnit();   // toward the body that was hit, not toward the shadow of something that flies
            physics.RaycastAll(place, direction.Flat(), radius, CollisionLayers.AllMask, hits);
            foreach (var hit in hits)
            {
                if (hit.Collider.Exists() && hit.Collider.Entity.Get<IHittable>() is { } target && struck.Add(target))
                    Strike(target, new Vector3(hit.Point, 0), direction);
            }
        }
        struck.Clear();
    }

    protected override void Break()
    {
        explosion.Get<AAim>()?.ResetGauge();   // shows the player where the explosion will hit, as before any attack
        explosion.SetActive(true);
    }

    private void Strike(IHittable target, Vector3 at, Vector3 direction) => target.Hit(new HitInfo
    {
        HitPoint = at,
        Direction = direction,
        Force = 1,
        Damage = damage,
        HitType = HitType.Normal,
    });
}
