using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine.Drawing;

/// <summary>A line with smooth edges through points, whose width and colour may change on its way. It is built anew in every frame.</summary>
internal sealed class LineStrip
{
    private readonly List<Node> nodes = [];
    private Vector2 white;   // the white place on the texture, for plain colours

    /// <summary>A point of the line. <c>Side</c> is the way from the point to the edge of a line that is one unit wide on each side.</summary>
    private record struct Node(Vector2 Place, Vector2 Side, float Half, Color Color);

    public void Clear() => nodes.Clear();

    public void Add(Vector2 place, float width, Color color)
    {
        if (nodes.Count == 0 || Vector2.DistanceSquared(nodes[^1].Place, place) > 1e-8f)
            nodes.Add(new Node(place, Vector2.Zero, width / 2, color));
    }

    public void Draw(Batch batch, Blend blend, bool hasRoundEnds, float wider = 0, Color? outline = null)
    {
        if (!FindSides())
            return;
        white = batch.UseWhite(blend);
        if (hasRoundEnds)
            DrawEnd(batch, blend, nodes[0], nodes[1].Place, wider, outline);
        for (var i = 1; i < nodes.Count; i++)
            DrawPart(batch, blend, Widened(nodes[i - 1], wider, outline), Widened(nodes[i], wider, outline));
        if (hasRoundEnds)
            DrawEnd(batch, blend, nodes[^1], nodes[^2].Place, wider, outline);
    }

    /// <summary>Repeats a sprite along the line, as high as the line is wide.</summary>
    public void Draw(Batch batch, Sprite sprite, Blend blend, float skipStart, float skipEnd)
    {
        if (!FindSides())
            return;
        var left = -skipStart;   // the length of the line before this piece, counted from where the sprite begins
        for (var i = 1; i < nodes.Count; i++)
        {
            var (from, to) = (nodes[i - 1], nodes[i]);
            var tile = sprite.Size.X / sprite.Size.Y * 2 * from.Half;
            var length = Vector2.Distance(from.Place, to.Place);
            var end = i == nodes.Count - 1 ? length - skipEnd : length;
            for (var start = MathF.Max(0, -left); start < end - 1e-4f;)
            {
                var share = (left + start) / tile;
                var first = share - MathF.Floor(share + 1e-4f);
                var stop = MathF.Min(end, start + ((1 - first) * tile));
                batch.DrawBent(sprite, Between(from, to, start / length), Between(from, to, stop / length),
                    MathF.Max(0, first), MathF.Min(1, first + ((stop - start) / tile)), 2 * from.Half, from.Color, blend);
                start = stop;
            }
            left += length;
        }
    }

    private bool FindSides()
    {
        var span = CollectionsMarshal.AsSpan(nodes);
        if (span.Length < 2)
            return false;
        var isRing = span.Length > 3 && Vector2.DistanceSquared(span[0].Place, span[^1].Place) < 1e-8f;
        var before = isRing ? Vector2.Normalize(span[0].Place - span[^2].Place) : Vector2.Zero;
        for (var i = 0; i < span.Length; i++)
        {
            var next = i + 1 < span.Length ? i + 1 : isRing ? 1 : i;
            var after = next == i ? Vector2.Zero : Vector2.Normalize(span[next].Place - span[i].Place);
            var along = before + after;
            along = along.LengthSquared() < 1e-4f ? before : Vector2.Normalize(along);   // where the line turns back on itself, the direction before is kept
            var stretch = before == Vector2.Zero || next == i ? 1 : MathF.Max(0.5f, Vector2.Dot(along, after));
            span[i].Side = new Vector2(-along.Y, along.X) / stretch;
            before = after;
        }
        return true;
    }

    private static Node Widened(in Node node, float wider, Color? color) =>
        node with { Half = node.Half + wider, Color = color is { } other ? other.WithAlpha(other.A * node.Color.A) : node.Color };

    private static (Vector2 Low, Vector2 High) Between(in Node from, in Node to, float share)
    {
        var place = Vector2.Lerp(from.Place, to.Place, share);
        var side = Vector2.Lerp(from.Side * from.Half, to.Side * to.Half, share);
        return (place - side, place + side);
    }

    // Lets the line go on while it gets narrower, so that it ends in a half circle.
    private void DrawEnd(Batch batch, Blend blend, in Node end, Vector2 neighbour, float wider, Color? outline)
    {
        const int Steps = 4;
        var last = Widened(end, wider, outline);
        var away = Vector2.Normalize(end.Place - neighbour) * last.Half;
        for (var step = 1; step <= Steps; step++)
        {
            var (sin, cos) = MathF.SinCos(step * (MathF.PI / 2 / Steps));
            var next = last with { Place = end.Place + (away * sin), Half = (end.Half + wider) * cos };
            DrawPart(batch, blend, last, next);
            last = next;
        }
    }

    private void DrawPart(Batch batch, Blend blend, in Node from, in Node to)
    {
        var soft = batch.PixelSize / 2;
        var (fromIn, fromOut) = (from.Side * MathF.Max(0, from.Half - soft), from.Side * (from.Half + soft));
        var (toIn, toOut) = (to.Side * MathF.Max(0, to.Half - soft), to.Side * (to.Half + soft));
        const uint Edge = 0;   // transparent, so that the line fades out at its edge
        var (fromColor, toColor) = (Batch.Pack(from.Color, blend), Batch.Pack(to.Color, blend));
        batch.FillQuad(white, from.Place - fromIn, to.Place - toIn, to.Place + toIn, from.Place + fromIn, fromColor, toColor, toColor, fromColor);
        batch.FillQuad(white, from.Place + fromIn, to.Place + toIn, to.Place + toOut, from.Place + fromOut, fromColor, toColor, Edge, Edge);
        batch.FillQuad(white, from.Place - fromIn, to.Place - toIn, to.Place - toOut, from.Place - fromOut, fromColor, toColor, Edge, Edge);
    }
}
