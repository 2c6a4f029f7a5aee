/*
 * Cuts polygons to a rectangle whose corners may be round, and fades their colour across a soft
 * border. Set turns the shape into two matching outlines, inner and outer, already transformed by
 * the matrix, and Cut uses them for each polygon until the next Set. Cut first tries two quick
 * answers by bounding box, then clips against each inner edge in turn, and last adds one faded
 * strip per edge. Polygons must be in the same space as the transformed outlines, and convex. The
 * working buffers are shared by all steps, so calls on one instance must not overlap.
 */
using System.Numerics;

namespace Engine.Drawing;

/// <summary>
/// A rectangle, perhaps with round corners, that cuts off what lies outside. A soft edge is a ring of narrow strips along which the colour fades.
/// </summary>
internal sealed class ClipShape
{
    private readonly List<Vector2> inner = [];
    private readonly List<Vector2> outer = [];
    /// <summary>
    /// Keep reads from cut, writes to spare and then swaps them, so the current polygon is in cut
    /// between steps. Both must have the same length.
    /// </summary>
    private Vertex[] cut = new Vertex[64];
    private Vertex[] spare = new Vertex[64];
    private float softEdge;
    private float turn;
    private float shortest;   // the shortest edge that is used, squared; rounding errors could reverse the direction of shorter ones
    private Rect outerBox;
    private Rect safeBox;
    private bool hasSafeBox;
    private bool isEmpty;

    public void Set(in Rect box, float radiusX, float radiusY, float edge, in Matrix3x2 matrix)
    {
        inner.Clear();
        outer.Clear();
        softEdge = edge;
        isEmpty = box.Width <= 0 || box.Height <= 0;   // an empty rectangle has no edges that could cut anything off
        radiusX = Math.Clamp(radiusX, 0, box.Width / 2);
        radiusY = Math.Clamp(radiusY, 0, box.Height / 2);
        // A matrix that mirrors reverses the direction of the outlines, so the inside changes from
        // the left of each edge to its right. This sign makes up for it.
        turn = matrix.GetDeterminant() < 0 ? -1 : 1;
        // More steps for large radii and thin edges: radius 8 with edge 1 gives 1.5 * 2.83 = 4.2,
        // so 4 steps and 5 points per corner.
        var steps = radiusX <= 0 || edge <= 0 ? 0 : (int)Math.Clamp(MathF.Sqrt(MathF.Max(radiusX, radiusY) / edge) * 1.5f, 3, 24);
        // Corners run anticlockwise from the upper right, before the matrix is applied. Keep and
        // CutStrip depend on this order.
        for (var corner = 0; corner < 4; corner++)
        {
            var center = new Vector2(
                corner is 0 or 3 ? box.Right - radiusX : box.X + radiusX,
                corner is 0 or 1 ? box.Top - radiusY : box.Y + radiusY);
            for (var step = 0; step <= steps; step++)
            {
                var (sin, cos) = MathF.SinCos(((steps == 0 ? 0.5f : (float)step / steps) + corner) * (MathF.PI / 2));
                var point = center + new Vector2(cos * radiusX, sin * radiusY);
                // Half of the soft edge lies inside the rectangle and half of it outside.
                var away = steps == 0 ? Vector2.Zero : Vector2.Normalize(new Vector2(cos * radiusY, sin * radiusX)) * (edge / 2);
                inner.Add(Vector2.Transform(point - away, matrix));
                outer.Add(Vector2.Transform(point + away, matrix));
            }
        }
        if (steps == 0)
            softEdge = 0;
        // Squared length of one hundredth of the edge width, scaled by the matrix: edge 2 without
        // scaling gives 0.0004, a length of 0.02.
        shortest = 1e-4f * edge * edge * MathF.Abs(matrix.GetDeterminant());
        outerBox = box.Grown(edge / 2).Transformed(matrix);
        // With rotation or skew, the bounding box of the transformed inner area would reach beyond
        // the shape, so the shortcut is off.
        hasSafeBox = matrix.M12 == 0 && matrix.M21 == 0;
        // A round corner comes closest to the middle at 45 degrees, about 0.293 of the radius in
        // from each side, so 0.3 stays inside it.
        safeBox = Rect.FromCorners(
            new Vector2(box.X + (radiusX * 0.3f) + edge, box.Y + (radiusY * 0.3f) + edge),
            new Vector2(box.Right - (radiusX * 0.3f) - edge, box.Top - (radiusY * 0.3f) - edge)).Transformed(matrix);
    }

    /// <summary>
    /// Adds the pieces of a polygon that remain. The polygon needs at least one corner, as its
    /// bounds start from the first.
    /// </summary>
    public void Cut(ReadOnlySpan<Vertex> polygon, PolygonList result)
    {
        var bounds = BoundsOf(polygon);
        if (isEmpty || !bounds.Overlaps(outerBox))
            return;
        if (hasSafeBox && bounds.X >= safeBox.X && bounds.Y >= safeBox.Y && bounds.Right <= safeBox.Right && bounds.Top <= safeBox.Top)
        {
            result.Add(polygon);
            return;
        }
        var count = Start(polygon);
        for (var i = 0; i < inner.Count && count > 0; i++)
            count = Keep(inner[i], inner[(i + 1) % inner.Count], count);
        // The span lies in a buffer that the strips below overwrite, and it can be empty if the
        // polygon touches only the soft border.
        result.Add(cut.AsSpan(0, count));
        if (softEdge <= 0)
            return;
        for (var i = 0; i < inner.Count; i++)
            CutStrip(polygon, bounds, inner[i], inner[(i + 1) % inner.Count], outer[i], outer[(i + 1) % inner.Count], result);
    }

    /// <summary>
    /// Clips the original polygon, not the rest from Cut, to the four sides between an inner and an
    /// outer edge. The inner edge is passed backwards to keep what lies outside it.
    /// </summary>
    private void CutStrip(
        ReadOnlySpan<Vertex> polygon, in Rect bounds, Vector2 innerStart, Vector2 innerEnd, Vector2 outerStart, Vector2 outerEnd, PolygonList result)
    {
        var min = Vector2.Min(Vector2.Min(innerStart, innerEnd), Vector2.Min(outerStart, outerEnd));
        var max = Vector2.Max(Vector2.Max(innerStart, innerEnd), Vector2.Max(outerStart, outerEnd));
        if (Vector2.DistanceSquared(innerStart, innerEnd) <= shortest || !bounds.Overlaps(Rect.FromCorners(min, max)))
            return;
        var count = Start(polygon);
        count = Keep(innerEnd, innerStart, count);
        count = Keep(outerStart, outerEnd, count);
        count = Keep(innerStart, outerStart, count);
        count = Keep(outerEnd, innerEnd, count);
        var along = Vector2.Normalize(innerEnd - innerStart);
        var away = new Vector2(along.Y, -along.X) * turn;
        var width = MathF.Max(1e-9f, Vector2.Dot(outerStart - innerStart, away));
        // Full colour at the inner edge, none at the outer one, half in the middle.
        for (var i = 0; i < count; i++)
            cut[i].Color = Fade(cut[i].Color, 1 - (Vector2.Dot(cut[i].Position - innerStart, away) / width));
        result.Add(cut.AsSpan(0, count));
    }

    private int Start(ReadOnlySpan<Vertex> polygon)
    {
        var most = polygon.Length + inner.Count + 8;   // each cut adds at most one corner
        if (cut.Length < most)
            (cut, spare) = (new Vertex[most * 2], new Vertex[most * 2]);
        // Copied only after the buffers may have been replaced, as new ones start without content.
        polygon.CopyTo(cut);
        return polygon.Length;
    }

    // Keeps the part of the polygon on the left of a line, or on the right in a mirrored view. Returns the number of its corners.
    private int Keep(Vector2 lineStart, Vector2 lineEnd, int count)
    {
        var line = lineEnd - lineStart;
        if (count == 0 || line.LengthSquared() <= shortest)
            return count;
        var normal = new Vector2(-line.Y, line.X) * turn;
        var kept = 0;
        var before = cut[count - 1];
        var lastDistance = Vector2.Dot(before.Position - lineStart, normal);
        for (var i = 0; i < count; i++)
        {
            var corner = cut[i];
            var distance = Vector2.Dot(corner.Position - lineStart, normal);
            // The line is crossed between these corners. Distances 3 and -1 give 3 / 4 of the way;
            // as the signs differ, the divisor is not zero.
            if (distance >= 0 != lastDistance >= 0)
                spare[kept++] = Between(before, corner, lastDistance / (lastDistance - distance));
            if (distance >= 0)
                spare[kept++] = corner;
            (before, lastDistance) = (corner, distance);
        }
        (cut, spare) = (spare, cut);
        return kept;
    }

    private static Vertex Between(in Vertex from, in Vertex to, float amount) => new(
        Vector2.Lerp(from.Position, to.Position, amount),
        from.Color == to.Color ? from.Color : Mix(from.Color, to.Color, amount),
        Vector2.Lerp(from.Texture, to.Texture, amount));

    private static uint Mix(uint from, uint to, float amount)
    {
        uint result = 0;
        for (var shift = 0; shift < 32; shift += 8)
        {
            float one = (from >> shift) & 0xff, other = (to >> shift) & 0xff;
            // Blends each byte by itself; the added 0.5 rounds to nearest, so halfway from 0 to
            // 255 is 128.
            result |= (uint)(one + ((other - one) * amount) + 0.5f) << shift;
        }
        return result;
    }

    /// <summary>
    /// Scales all four bytes alike, alpha together with the colours.
    /// </summary>
    private static uint Fade(uint color, float amount) => Mix(0, color, Math.Clamp(amount, 0, 1));

    private static Rect BoundsOf(ReadOnlySpan<Vertex> polygon)
    {
        var (min, max) = (polygon[0].Position, polygon[0].Position);
        foreach (ref readonly var corner in polygon)
            (min, max) = (Vector2.Min(min, corner.Position), Vector2.Max(max, corner.Position));
        return Rect.FromCorners(min, max);
    }
}
