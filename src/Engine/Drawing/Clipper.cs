using System.Numerics;

namespace Engine.Drawing;

/// <summary>Cuts quads to the current clips, with soft edges, before they reach the graphics card.</summary>
internal sealed class Clipper
{
    private readonly List<ClipShape> shapes = [];
    private PolygonList from = new();
    private PolygonList to = new();
    private int depth;

    public bool IsEmpty => depth == 0;

    /// <summary>The quad to cut: fill it, then call <see cref="Cut"/>.</summary>
    public Vertex[] Input { get; } = new Vertex[4];

    public int ResultCount => from.Count;

    public ReadOnlySpan<Vertex> Result(int index) => from[index];

    public void Push(in Rect box, float radiusX, float radiusY, float softEdge, in Matrix3x2 matrix)
    {
        if (depth == shapes.Count)
            shapes.Add(new ClipShape());
        shapes[depth++].Set(box, radiusX, radiusY, softEdge, matrix);
    }

    public void Pop()
    {
        if (depth == 0)
            throw new InvalidOperationException("There is no clip to end");
        depth--;
    }

    public void Clear() => depth = 0;

    public void Cut()
    {
        from.Clear();
        from.Add(Input);
        for (var i = 0; i < depth && from.Count > 0; i++)
        {
            to.Clear();
            for (var polygon = 0; polygon < from.Count; polygon++)
                shapes[i].Cut(from[polygon], to);
            (from, to) = (to, from);
        }
    }
}

/// <summary>Polygons one after another in a single array.</summary>
internal sealed class PolygonList
{
    private readonly List<(int Start, int Length)> polygons = [];
    private Vertex[] corners = new Vertex[256];
    private int used;

    public int Count => polygons.Count;

    public ReadOnlySpan<Vertex> this[int index] => corners.AsSpan(polygons[index].Start, polygons[index].Length);

    public void Clear()
    {
        polygons.Clear();
        used = 0;
    }

    public void Add(ReadOnlySpan<Vertex> polygon)
    {
        if (polygon.Length < 3)
            return;
        while (used + polygon.Length > corners.Length)
            Array.Resize(ref corners, corners.Length * 2);
        polygon.CopyTo(corners.AsSpan(used));
        polygons.Add((used, polygon.Length));
        used += polygon.Length;
    }
}
