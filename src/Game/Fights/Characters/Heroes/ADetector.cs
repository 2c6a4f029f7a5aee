using System.Numerics;
using Engine.Physics;

namespace Game.Fights.Characters.Heroes;

/// <summary>Knows which targets are near its character, and picks the nearest one that can be seen.</summary>
public sealed class ADetector : SceneObject
{
    private const float RangeFactor = 1.2f;

    private readonly List<ITargetable> candidates = [];
    private CircleCollider? circle;
    private ITargetable? target;

    protected override void Init()
    {
        circle = Entity.Get<CircleCollider>();
        Assert.IsTrue(circle != null, "ADetector: _circleCollider2D");
    }

    protected override void OnDisabled()
    {
        candidates.Clear();
        target = null;
    }

    protected override void OnTriggerEnter(Collider other)
    {
        if (other.Entity.Get<ITargetable>() is { } candidate && !candidates.Contains(candidate))
            candidates.Add(candidate);
    }

    protected override void OnTriggerExit(Collider other)
    {
        if (other.Entity.Get<ITargetable>() is { } candidate)
            candidates.Remove(candidate);
    }

    protected override void Tick(float deltaTime)
    {
        target = null;
        if (candidates.Count > 1)
            candidates.Sort((one, other) => DistanceOf(one).CompareTo(DistanceOf(other)));
        foreach (var candidate in candidates)
        {
            if (candidate is not Component { IsDestroyed: false } || !candidate.IsTargetable())
                continue;
            var way = candidate.GetAimPoint() - Transform.Position;
            if (Runtime.Current.Physics.Raycast(Transform.Position.Flat(), way.Flat(), GetRange(), CollisionLayers.MonsterWallMask, out var hit)
                && hit.Collider.Entity.Get<ITargetable>() is { } seen && seen.IsTargetable())
            {
                target = seen;   // another target may stand in front of this one and stop the ray; then that one is taken
                return;
            }
        }
    }

    public ITargetable? GetTarget() => target?.IsTargetable() == true ? target : null;

    /// <summary>Whether no wall stands between this character and the target. A large target does not hide what stands inside it.</summary>
    public bool Sees(ITargetable other)
    {
        var way = (other.GetAimPoint() - Transform.Position).Flat();
        return !Runtime.Current.Physics.Raycast(Transform.Position.Flat(), way, way.Length(), CollisionLayers.MonsterWallMask, out var hit)
            || hit.Collider.Entity.Get<ITargetable>() != null;
    }

    public float GetRange() => GetRadius() * RangeFactor;

    public float GetRadius() => circle?.Radius ?? 0;

    public bool IsInRange(ITargetable other) => DistanceOf(other) <= GetRange();

    public void SetRadius(float radius)
    {
        if (circle != null && circle.Radius != radius)
            circle.Radius = radius;
    }

    private float DistanceOf(ITargetable other) => Vector3.Distance(Transform.Position, other.GetPosition());
}
