using System.Numerics;

namespace Engine.Physics;

/// <summary>
/// A circle or a convex polygon at its place in the world. All queries are answered from the signed distance between two shapes, so any two
/// kinds work together. It is a struct inside its collider, which saves a read from memory.
/// </summary>
internal struct Shape
{
    private const float Touching = 1e-4f;

    private readonly Vector2[] corners;   // counter-clockwise; empty for a circle
    private readonly Vector2[] normals;   // pointing outward; each belongs to the edge that ends in the corner of the same index

    public Shape(int cornerCount) => (corners, normals) = cornerCount == 0 ? ([], []) : (new Vector2[cornerCount], new Vector2[cornerCount]);

    public readonly bool IsMade => corners != null;

    public readonly ReadOnlySpan<Vector2> Corners => corners;

    public Vector2 Center { get; private set; }

    /// <summary>The radius of a circle; 0 for polygons.</summary>
    public float Radius { get; private set; }

    public Vector2 Low { get; private set; }

    public Vector2 High { get; private set; }

    public void SetCircle(Vector2 center, float radius)
    {
        (Center, Radius) = (center, radius);
        (Low, High) = (center - new Vector2(radius), center + new Vector2(radius));
    }

    public void SetPolygon(ReadOnlySpan<Vector2> local, Vector2 offset, in Matrix3x2 matrix)
    {
        var isMirrored = matrix.GetDeterminant() < 0;
        var sum = Vector2.Zero;
        for (var i = 0; i < corners.Length; i++)
        {
            var corner = Vector2.Transform(local[i] + offset, matrix);
            corners[isMirrored ? (corners.Length + 1 - i) % corners.Length : i] = corner;   // reversed when mirrored, to stay counter-clockwise; a mirrored box then equals the original
            sum += corner;
            Low = i == 0 ? corner : Vector2.Min(Low, corner);
            High = i == 0 ? corner : Vector2.Max(High, corner);
        }
        Center = sum / corners.Length;
        for (int i = 0, last = corners.Length - 1; i < corners.Length; last = i++)
        {
            var along = corners[i] - corners[last];
            normals[i] = Vector2.Normalize(new Vector2(along.Y, -along.X));
        }
    }

    /// <summary>
    /// The distance between this shape, after a move, and the other; negative when they overlap. The normal points from the other shape to this one.
    /// </summary>
    public readonly float Gap(Vector2 moved, in Shape other, out Vector2 normal)
    {
        if (corners.Length == 0)
            return other.GapTo(Center + moved, out normal) - Radius;
        if (other.corners.Length == 0)
        {
            var gap = GapTo(other.Center - moved, out normal) - other.Radius;
            normal = -normal;
            return gap;
        }
        var own = WidestGap(this, other, -moved, out var ownNormal);
        var others = WidestGap(other, this, moved, out normal);
        if (own <= others)
            return others;
        normal = -ownNormal;
        return own;
    }

    /// <summary>The distance of a point from the edge; negative inside. The normal points out of the shape.</summary>
    public readonly float GapTo(Vector2 point, out Vector2 normal)
    {
        if (corners.Length == 0)
        {
            var away = point - Center;
            var distance = MathF.Sqrt(away.LengthSquared());
            normal = distance > 1e-6f ? away / distance : Vector2.UnitY;
            return distance - Radius;
        }

        var best = float.NegativeInfinity;
        normal = Vector2.Zero;
        int first = 0, second = 0;
        for (int i = 0, last = corners.Length - 1; i < corners.Length; last = i++)
        {
            var gap = Vector2.Dot(normals[i], point - corners[i]);
            if (gap > best)
                (best, normal, first, second) = (gap, normals[i], last, i);
        }
        if (best <= 0)
            return best;

        // For a point outside, the nearest part of the shape is this edge or one of its two corners.
        var along = corners[second] - corners[first];
        if (Vector2.Dot(along, point - corners[first]) < 0)
            return AwayFromCorner(point - corners[first], ref normal);
        return Vector2.Dot(along, point - corners[second]) > 0
            ? AwayFromCorner(point - corners[second], ref normal)
            : best;
    }

    /// <summary>
    /// Finds how far this shape can move before it touches the other; false when it never does. The normal points from the other shape to this one. A shape
    /// that the move leads away from, or along, does not count. The move may begin at an offset from the current place.
    /// </summary>
    public readonly bool Cast(Vector2 move, in Shape other, out float fraction, out Vector2 normal, Vector2 start = default)
    {
        if (corners.Length == 0 && other.corners.Length == 0)
            return CastRound(move, other, out fraction, out normal, start);

        // The closest points of both shapes define a line between them, and moving up to that line is safe. Each round does so, so the
        // shapes come to touch without ever overlapping.
        const int MostRounds = 32;
        fraction = 0;
        for (var round = 0; ; round++)
        {
            var gap = Gap(start + (move * fraction), other, out normal);
            var closing = -Vector2.Dot(move, normal);
            if (closing <= 1e-6f)
                return false;
            if (gap <= Touching || round == MostRounds)
                return true;
            fraction += gap / closing;
            if (fraction > 1)
                return false;
        }
    }

    /// <summary>Like <see cref="Cast"/> for two circles, which touch when the distance of their centres equals the sum of their radii.</summary>
    private readonly bool CastRound(Vector2 move, in Shape other, out float fraction, out Vector2 normal, Vector2 start)
    {
        fraction = 0;
        var gap = other.GapTo(Center + start, out normal) - Radius;
        var closing = -Vector2.Dot(move, normal);
        if (closing <= 1e-6f || gap <= Touching)
            return closing > 1e-6f;
        var (away, reach) = (Center + start - other.Center, Radius + other.Radius);
        var aside = (away.X * move.Y) - (away.Y * move.X);
        var root = (move.LengthSquared() * reach * reach) - (aside * aside);
        if (root < 0)
            return false;
        fraction = gap * (gap + (2 * reach)) / ((closing * (gap + reach)) + MathF.Sqrt(root));
        other.GapTo(Center + start + (move * fraction), out normal);
        return fraction <= 1;
    }

    private static float AwayFromCorner(Vector2 away, ref Vector2 normal)
    {
        var distance = MathF.Sqrt(away.LengthSquared());
        if (distance > 1e-6f)
            normal = away / distance;
        return distance;
    }

    /// <summary>The largest distance that an edge of the first polygon has from the second polygon.</summary>
    private static float WidestGap(in Shape first, in Shape second, Vector2 secondMoved, out Vector2 normal)
    {
        var widest = float.NegativeInfinity;
        normal = Vector2.Zero;
        for (var i = 0; i < first.corners.Length; i++)
        {
            var edgeNormal = first.normals[i];
            var nearest = float.PositiveInfinity;
            foreach (var corner in second.corners)
                nearest = MathF.Min(nearest, Vector2.Dot(edgeNormal, corner + secondMoved - first.corners[i]));
            if (nearest > widest)
                (widest, normal) = (nearest, edgeNormal);
        }
        return widest;
    }
}
