using System.Numerics;
using nkast.Aether.Physics2D.Collision;

namespace Engine.Physics;

/// <summary>Something that a moved collider has met after that share of its way, and whether it is still in it.</summary>
internal readonly record struct Passage(Collider Other, float Fraction, bool IsInside);

/// <summary>
/// Answers queries: <see cref="ColliderTrees"/> name the solid colliders near by, our own <see cref="Shape"/>s decide. (The
/// library's rays miss what they begin in, and its other queries allocate.)
/// </summary>
internal sealed class Finder
{
    private static readonly Comparison<Collider> byAge = (a, b) => a.Serial.CompareTo(b.Serial);
    private static readonly Comparison<RayHit> byDistance = (a, b) => a.Distance != b.Distance
        ? a.Distance.CompareTo(b.Distance)
        : a.Collider.Serial.CompareTo(b.Collider.Serial);

    private static readonly Comparison<Passage> byPlace = (a, b) => a.Fraction != b.Fraction
        ? a.Fraction.CompareTo(b.Fraction)
        : a.Other.Serial.CompareTo(b.Other.Serial);

    private readonly ColliderTrees trees;
    private readonly BroadPhaseQueryCallback onOverlap;
    private readonly BroadPhaseQueryCallback onCast;
    private readonly BroadPhaseQueryCallback onNear;
    private readonly BroadPhaseQueryCallback onPass;
    private readonly BroadPhaseRayCastCallback onRay;
    private readonly List<Collider> found = [];
    private readonly List<Passage> passages = [];
    private readonly Shape probe = new(0);

    // The query at work; they never nest.
    private Shape shape;
    private Rigidbody? self;
    private Collider? selfCollider;
    private int mask;
    private DynamicTree<Collider> tree = new();
    private Vector2 move;
    private float length;
    private RayHit nearest;
    private List<RayHit>? all;

    public Finder(ColliderTrees trees)
    {
        this.trees = trees;
        shape = probe;
        onOverlap = CheckOverlap;
        onCast = CheckCast;
        onNear = CheckNear;
        onPass = CheckPass;
        onRay = CheckRay;
    }

    /// <summary>A ray that wants only the nearest hit need not look beyond it.</summary>
    private float ShareToLook => all == null && nearest.Collider != null ? nearest.Distance / length : 1;

    /// <summary>The result is good until the next query.</summary>
    public List<Collider> Overlap(Vector2 center, float radius, int layers)
    {
        probe.SetCircle(center, radius);
        (shape, self, selfCollider) = (probe, null, null);
        return Overlap(layers);
    }

    /// <inheritdoc cref="Overlap(Vector2, float, int)"/>
    public List<Collider> Overlap(Collider collider, int layers)
    {
        (shape, self, selfCollider) = (collider.WorldShape, collider.Body, collider);
        return Overlap(layers);
    }

    /// <inheritdoc cref="Overlap(Vector2, float, int)"/>
    public List<Collider> Near(Vector2 low, Vector2 high, int layers)
    {
        (self, selfCollider, mask) = (null, null, layers);
        found.Clear();
        Search(onNear, low, high);
        return found;
    }

    public bool Ray(Vector2 from, Vector2 way, int layers, List<RayHit>? hits, out RayHit hit)
    {
        probe.SetCircle(from, 0);
        (shape, self, selfCollider, mask, move, length, all) = (probe, null, null, layers, way, way.Length(), hits);
        nearest = default;
        if (length == 0)
        {
            foreach (var collider in Overlap(layers))
                Take(new RayHit(collider, from, Vector2.Zero, 0));
        }
        else
        {
            var ray = new RayCastInput
            {
                Point1 = SolidBody.Convert(from),
                Point2 = SolidBody.Convert(from + way),
                MaxFraction = 1,
            };
            for (var rest = mask; TakeTree(ref rest);)
            {
                tree.RayCast(onRay, ref ray);
                ray.MaxFraction = ShareToLook;
            }
        }
        if (hits is { Count: > 1 })
            hits.Sort(byDistance);
        hit = nearest;
        return nearest.Collider != null;
    }

    public bool Cast(Collider collider, Vector2 way, int layers, out RayHit hit)
    {
        (shape, self, selfCollider, mask) = (collider.WorldShape, collider.Body, collider, layers);
        (move, length, all, nearest) = (way, way.Length(), null, default);
        if (length > 0)
            Search(onCast, Vector2.Min(shape.Low, shape.Low + way), Vector2.Max(shape.High, shape.High + way));
        hit = nearest;
        return nearest.Collider != null;
    }

    /// <summary>
    /// All that a collider is in, or has met on the way that it has just come, the first first. The result is good until
    /// the next query.
    /// </summary>
    public List<Passage> Pass(Collider collider, Vector2 way, int layers)
    {
        (shape, self, selfCollider, mask, move) = (collider.WorldShape, collider.Body, collider, layers, way);
        passages.Clear();
        Search(onPass, Vector2.Min(shape.Low, shape.Low - way), Vector2.Max(shape.High, shape.High - way));
        if (passages.Count > 1)
            passages.Sort(byPlace);
        return passages;
    }

    private List<Collider> Overlap(int layers)
    {
        mask = layers;
        found.Clear();
        Search(onOverlap, shape.Low, shape.High);
        if (found.Count > 1)
            found.Sort(byAge);
        return found;
    }

    private void Search(BroadPhaseQueryCallback check, Vector2 low, Vector2 high)
    {
        var box = new AABB(SolidBody.Convert(low), SolidBody.Convert(high));
        for (var rest = mask; TakeTree(ref rest);)
            tree.Query(check, ref box);
    }

    /// <summary>Goes on to the tree of the next layer in the mask.</summary>
    private bool TakeTree(ref int rest)
    {
        while (rest != 0)
        {
            var next = trees[BitOperations.TrailingZeroCount(rest)];
            rest &= rest - 1;
            if (next == null)
                continue;
            tree = next;
            return true;
        }
        return false;
    }

    private Collider? Candidate(int proxy)
    {
        var collider = tree.GetUserData(proxy);
        return collider == selfCollider || (self != null && collider.Body == self) ? null : collider;
    }

    private bool CheckOverlap(int proxy)
    {
        if (Candidate(proxy) is { } collider && shape.Gap(Vector2.Zero, collider.WorldShape, out _) <= 0)
            found.Add(collider);
        return true;
    }

    private bool CheckNear(int proxy)
    {
        if (Candidate(proxy) is { } collider)
            found.Add(collider);
        return true;
    }

    private bool CheckPass(int proxy)
    {
        if (Candidate(proxy) is not { } collider)
            return true;
        var isInside = shape.Gap(Vector2.Zero, collider.WorldShape, out _) <= 0;
        if (shape.Cast(move, collider.WorldShape, out var fraction, out _, -move))
            passages.Add(new Passage(collider, fraction, isInside));
        else if (isInside)
            passages.Add(new Passage(collider, 1, isInside));
        return true;
    }

    private bool CheckCast(int proxy)
    {
        if (Candidate(proxy) is { } collider && shape.Cast(move, collider.WorldShape, out var fraction, out var normal))
            Take(new RayHit(collider, shape.Center + move * fraction, normal, length * fraction));
        return true;
    }

    private float CheckRay(ref RayCastInput ray, int proxy)
    {
        if (Candidate(proxy) is not { } collider)
            return ray.MaxFraction;
        var target = collider.WorldShape;
        if (target.GapTo(shape.Center, out _) <= 0)
            Take(new RayHit(collider, shape.Center, -move / length, 0));
        else if (shape.Cast(move, target, out var fraction, out var normal))
            Take(new RayHit(collider, shape.Center + move * fraction, normal, length * fraction));
        return ShareToLook;
    }

    private void Take(in RayHit hit)
    {
        all?.Add(hit);
        if (nearest.Collider == null || byDistance(hit, nearest) < 0)
            nearest = hit;
    }
}
