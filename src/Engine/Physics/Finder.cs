using System.Numerics;

namespace Engine.Physics;

/// <summary>A collider that was met on a move, the share of the move before that, and whether the mover is still inside it at the end.</summary>
internal readonly record struct Passage(Collider Other, float Fraction, bool IsInside);

/// <summary>Answers queries: the <see cref="ColliderMap"/> finds the solid colliders nearby, and their <see cref="Shape"/>s give the exact answer.</summary>
internal sealed class Finder(ColliderMap map)
{
    private static readonly Comparison<Collider> byAge = (a, b) => a.Serial.CompareTo(b.Serial);
    private static readonly Comparison<RayHit> byDistance = (a, b) => a.Distance != b.Distance
        ? a.Distance.CompareTo(b.Distance)
        : a.Collider.Serial.CompareTo(b.Collider.Serial);

    private static readonly Comparison<Passage> byPlace = (a, b) => a.Fraction != b.Fraction
        ? a.Fraction.CompareTo(b.Fraction)
        : a.Other.Serial.CompareTo(b.Other.Serial);

    private readonly List<Collider> near = [];
    private readonly List<Collider> found = [];
    private readonly List<Passage> passages = [];
    private Shape probe = new(0);

    /// <summary>All colliders that touch a circle. The list is valid until the next query.</summary>
    public List<Collider> Overlap(Vector2 center, float radius, int layers)
    {
        probe.SetCircle(center, radius);
        return Overlap(probe, null, layers);
    }

    /// <inheritdoc cref="Overlap(Vector2, float, int)"/>
    public List<Collider> Overlap(Collider collider, int layers) => Overlap(collider.WorldShape, collider, layers);

    /// <inheritdoc cref="Overlap(Vector2, float, int)"/>
    public List<Collider> InBox(Vector2 low, Vector2 high, int layers)
    {
        found.Clear();
        found.AddRange(Near(low, high, layers));
        return found;
    }

    private List<Collider> Near(Vector2 low, Vector2 high, int layers)
    {
        near.Clear();
        map.Find(low, high, layers, near);
        return near;
    }

    public bool Ray(Vector2 from, Vector2 way, int layers, List<RayHit>? hits, out RayHit hit)
    {
        hit = default;
        near.Clear();
        map.FindAlong(from, way, layers, near);
        var length = way.Length();
        probe.SetCircle(from, 0);
        foreach (var collider in near)
        {
            ref readonly var target = ref collider.ShapeOnMap;
            if (target.GapTo(from, out _) <= 0)
                Take(new RayHit(collider, from, length > 0 ? -way / length : Vector2.Zero, 0), hits, ref hit);
            else if (length > 0 && probe.Cast(way, target, out var fraction, out var normal))
                Take(new RayHit(collider, from + (way * fraction), normal, length * fraction), hits, ref hit);
        }
        if (hits is { Count: > 1 })
            hits.Sort(byDistance);
        return hit.Collider != null;
    }

    public bool Cast(Collider collider, Vector2 way, int layers, out RayHit hit)
    {
        hit = default;
        ref readonly var shape = ref collider.WorldShape;
        var length = way.Length();
        if (length == 0)
            return false;
        foreach (var other in Near(Vector2.Min(shape.Low, shape.Low + way), Vector2.Max(shape.High, shape.High + way), layers))
        {
            if (IsAnother(other, collider) && shape.Cast(way, other.ShapeOnMap, out var fraction, out var normal))
                Take(new RayHit(other, shape.Center + (way * fraction), normal, length * fraction), null, ref hit);
        }
        return hit.Collider != null;
    }

    /// <summary>
    /// All colliders that a collider touches now or has met on the way that it has just come, the first one first. The list is valid until the next query.
    /// </summary>
    public List<Passage> Pass(Collider collider, Vector2 way, int layers)
    {
        passages.Clear();
        ref readonly var shape = ref collider.WorldShape;
        foreach (var other in Near(Vector2.Min(shape.Low, shape.Low - way), Vector2.Max(shape.High, shape.High - way), layers))
        {
            if (!IsAnother(other, collider))
                continue;
            var isInside = shape.Gap(Vector2.Zero, other.ShapeOnMap, out _) <= 0;
            if (shape.Cast(way, other.ShapeOnMap, out var fraction, out _, -way))
                passages.Add(new Passage(other, fraction, isInside));
            else if (isInside)
                passages.Add(new Passage(other, 1, isInside));
        }
        if (passages.Count > 1)
            passages.Sort(byPlace);
        return passages;
    }

    private List<Collider> Overlap(in Shape shape, Collider? self, int layers)
    {
        found.Clear();
        foreach (var other in Near(shape.Low, shape.High, layers))
        {
            if (IsAnother(other, self) && shape.Gap(Vector2.Zero, other.ShapeOnMap, out _) <= 0)
                found.Add(other);
        }
        if (found.Count > 1)
            found.Sort(byAge);
        return found;
    }

    private static bool IsAnother(Collider other, Collider? self) =>
        other != self && (self?.Body == null || other.Body != self.Body);

    private static void Take(in RayHit hit, List<RayHit>? all, ref RayHit nearest)
    {
        all?.Add(hit);
        if (nearest.Collider == null || byDistance(hit, nearest) < 0)
            nearest = hit;
    }
}
