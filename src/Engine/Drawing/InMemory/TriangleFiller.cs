using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace Engine.Drawing.InMemory;

/// <summary>Fills triangles with a filtered texture, between two rows of a picture.</summary>
internal readonly ref struct TriangleFiller(PictureMemory target, PictureMemory texture, bool isMultiplied, int top, int bottom)
{
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]   // otherwise the first picture would be drawn by unoptimised code
    public void Fill(in Vertex a, in Vertex b, in Vertex c)
    {
        var (low, high) = (MathF.Min(a.Position.Y, MathF.Min(b.Position.Y, c.Position.Y)), MathF.Max(a.Position.Y, MathF.Max(b.Position.Y, c.Position.Y)));
        var (first, end) = (Math.Max(top, FirstCenter(low)), Math.Min(bottom, FirstCenter(high)));
        var (ab, ac) = (b.Position - a.Position, c.Position - a.Position);
        var area = (ab.X * ac.Y) - (ab.Y * ac.X);
        if (first >= end || area == 0)
            return;
        var size = new Vector2(texture.Width, texture.Height);
        var place = new Slope(a.Texture * size, (b.Texture - a.Texture) * size, (c.Texture - a.Texture) * size, ab, ac, area);
        var (colorA, colorB, colorC) = (Unpack(a.Color), Unpack(b.Color), Unpack(c.Color));
        var isPlain = a.Color == b.Color && b.Color == c.Color;
        var isWhite = isPlain && a.Color == uint.MaxValue;
        for (var y = first; y < end; y++)
        {
            var (left, right) = (float.MaxValue, float.MinValue);
            Meet(a.Position, b.Position, y + 0.5f, ref left, ref right);
            Meet(b.Position, c.Position, y + 0.5f, ref left, ref right);
            Meet(c.Position, a.Position, y + 0.5f, ref left, ref right);
            var (x, last) = (Math.Max(0, FirstCenter(left)), Math.Min(target.Width, FirstCenter(right)));
            if (x >= last)
                continue;
            var from = new Vector2(x + 0.5f, y + 0.5f) - a.Position;
            var point = place.At(from);
            var row = target.Row(y);
            for (; x < last; x++, from.X++, point += place.Across)
            {
                var color = Sample(point);
                if (!isWhite)
                    color *= isPlain ? colorA : Mix(colorA, colorB, colorC, from, ab, ac, area);
                if (isMultiplied)
                    row[x] = Pack((Unpack(row[x]) * color * 2).WithElement(3, 1));
                else if (color[3] >= 0.9999f)
                    row[x] = Pack(color);
                else if (color != Vector128<float>.Zero)
                    row[x] = Pack(color + (Unpack(row[x]) * (1 - color[3])));
            }
        }
    }

    // The first pixel whose centre does not lie before the place.
    private static int FirstCenter(float place) => (int)MathF.Ceiling(Math.Clamp(place, -1e6f, 1e6f) - 0.5f);

    // Two triangles that share an edge must find the same point on it, so the edge is always followed in the same direction.
    private static void Meet(Vector2 one, Vector2 other, float y, ref float left, ref float right)
    {
        if (one.Y > other.Y)
            (one, other) = (other, one);
        if (y < one.Y || y >= other.Y)
            return;
        var x = one.X + ((other.X - one.X) * ((y - one.Y) / (other.Y - one.Y)));
        (left, right) = (MathF.Min(left, x), MathF.Max(right, x));
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector128<float> Mix(
        Vector128<float> a, Vector128<float> b, Vector128<float> c, Vector2 from, Vector2 ab, Vector2 ac, float area)
    {
        var toB = ((from.X * ac.Y) - (from.Y * ac.X)) / area;
        var toC = ((ab.X * from.Y) - (ab.Y * from.X)) / area;
        return a + ((b - a) * toB) + ((c - a) * toC);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private Vector128<float> Sample(Vector2 point)
    {
        point -= new Vector2(0.5f);
        var (floorX, floorY) = (MathF.Floor(point.X), MathF.Floor(point.Y));
        var (left, up) = (Math.Clamp((int)floorX, 0, texture.Width - 1), Math.Clamp((int)floorY, 0, texture.Height - 1));
        var (right, down) = (Math.Clamp((int)floorX + 1, 0, texture.Width - 1), Math.Clamp((int)floorY + 1, 0, texture.Height - 1));
        var upper = texture.Row(up);
        var lower = texture.Row(down);
        var (a, b, c, d) = (upper[left], upper[right], lower[left], lower[right]);
        if (a == b && c == d && a == c)
            return Unpack(a);
        var (x, y) = (point.X - floorX, point.Y - floorY);
        var high = Unpack(a) + ((Unpack(b) - Unpack(a)) * x);
        var low = Unpack(c) + ((Unpack(d) - Unpack(c)) * x);
        return high + ((low - high) * y);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector128<float> Unpack(uint color)
    {
        var parts = Vector128.WidenLower(Vector128.WidenLower(Vector128.CreateScalar(color).AsByte()));
        return Vector128.ConvertToSingle(parts.AsInt32()) * (1 / 255f);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static uint Pack(Vector128<float> color)
    {
        var parts = Vector128.ConvertToInt32((Vector128.Min(color, Vector128<float>.One) * 255) + Vector128.Create(0.5f));
        return (uint)(parts[0] | (parts[1] << 8) | (parts[2] << 16) | (parts[3] << 24));
    }

    /// <summary>A value that changes linearly over the triangle.</summary>
    private readonly struct Slope(Vector2 start, Vector2 toB, Vector2 toC, Vector2 ab, Vector2 ac, float area)
    {
        public readonly Vector2 Across = ((toB * ac.Y) - (toC * ab.Y)) / area;
        private readonly Vector2 down = ((toC * ab.X) - (toB * ac.X)) / area;

        public Vector2 At(Vector2 from) => start + (Across * from.X) + (down * from.Y);
    }
}
