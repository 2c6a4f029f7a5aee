using System.Numerics;
using Engine.Drawing.Atlases;

namespace Engine.Drawing;

/// <summary>
/// Collects what is drawn in a frame, in order, without a graphics device; the window sends the result to one. All lengths are in the units
/// of the current view, with y up: world units below a camera, screen units for the interface.
/// </summary>
public sealed partial class Batch
{
    private const int LeastSolid = 16;   // fewer solid quads in a row are not worth a draw call of their own

    private readonly List<Matrix3x2> views = [];
    private readonly Clipper clipper = new();
    private readonly List<Whirl> whirls = [];
    private readonly List<Whirl> nearWhirls = [];
    private Rect whirled;   // a rectangle around all places where whirls distort the picture
    private Vertex[] vertices = new Vertex[4 * 4096];
    private Run[] runs = new Run[64];
    private int quadCount;
    private int runCount;
    private float pixelsPerUnit = 1;
    private float restScale = 1;
    private AtlasPage? lastPage;

    internal Batch(Atlas atlas) => Atlas = atlas;

    public int QuadCount => quadCount;

    /// <summary>The length of one pixel in the units of the current view.</summary>
    public float PixelSize => 1 / pixelsPerUnit;

    /// <summary>How many draw calls the graphics card gets.</summary>
    public int RunCount => runCount;

    internal Atlas Atlas { get; }

    /// <summary>The part of the world or the interface that the current view shows. Code that draws much can leave out the rest.</summary>
    public Rect Seen { get; private set; }

    /// <summary>Whether the current view has covered everything that was drawn before it.</summary>
    internal bool HidesAll { get; private set; }

    /// <summary>Builds the lines, one after another. A single object serves all of them, so that nothing is allocated.</summary>
    internal LineStrip Line { get; } = new();

    internal bool HasWhirls => whirls.Count > 0;

    /// <summary>Whether whirls, the holes that suck in the picture around them, distort what is drawn now.</summary>
    internal bool IsBending { get; set; }

    internal ReadOnlySpan<Run> Runs => runs.AsSpan(0, runCount);

    internal Vertex[] Vertices => vertices;

    internal IReadOnlyList<Matrix3x2> Views => views;

    /// <summary>Draws a sprite with its origin at the origin of the matrix. One sprite unit is <paramref name="unitSize"/> long.</summary>
    public void DrawAtPivot(Sprite sprite, in Matrix3x2 matrix, Color color, float unitSize = 1, Blend blend = Blend.Normal) =>
        Draw(sprite, matrix, sprite.Box(unitSize), color, blend);

    /// <summary>Draws a sprite stretched to a rectangle.</summary>
    public void Draw(Sprite sprite, in Matrix3x2 matrix, in Rect box, Color color, Blend blend = Blend.Normal)
    {
        if (FindImage(sprite, matrix, box.Width / sprite.Size.X, box.Height / sprite.Size.Y) is not { } image)
            return;
        Use(image.Part.Page, blend, image.IsSolid && color.A >= 1);
        var covers = image.Covers;
        var filled = covers.Width == 1 && covers.Height == 1 ? box : new Rect(
            box.X + (covers.X * box.Width), box.Top - ((covers.Y + covers.Height) * box.Height),
            covers.Width * box.Width, covers.Height * box.Height);
        if (image.IsSolid)
            NoteHiding(matrix, filled, color, blend);
        AddQuad(matrix, filled, image.Part, Pack(color, blend));
    }

    /// <summary>Draws a part of a sprite into a rectangle. The part is given from 0 to 1 of the sprite's box, with y up.</summary>
    public void DrawPart(Sprite sprite, in Matrix3x2 matrix, in Rect box, in Rect part, Color color, Blend blend = Blend.Normal)
    {
        if (!(part.Width > 0) || !(part.Height > 0))
            return;
        var (unitX, unitY) = (box.Width / (sprite.Size.X * part.Width), box.Height / (sprite.Size.Y * part.Height));
        if (FindImage(sprite, matrix, unitX, unitY) is not { } image)
            return;
        Use(image.Part.Page, blend, image.IsSolid && color.A >= 1);
        AddPart(matrix, box, image.Part, part, Pack(color, blend));
    }

    /// <summary>Draws a picture, such as that of a camera, into a rectangle. The part is given from 0 to 1, with y up.</summary>
    public void Draw(Picture picture, in Matrix3x2 matrix, in Rect box, Color color, Rect? part = null, Blend blend = Blend.Normal)
    {
        Use(picture, blend);
        var shown = part ?? new Rect(0, 0, 1, 1);
        AddQuad(matrix, box, new Vector2(shown.X, 1 - shown.Top), new Vector2(shown.Right, 1 - shown.Y), Pack(color, blend));
    }

    /// <summary>Fills a rectangle with one colour, with round corners of the given radius.</summary>
    public void Fill(in Matrix3x2 matrix, in Rect box, Color color, float corner = 0, Blend blend = Blend.Normal)
    {
        var white = UseWhite(blend);
        if (corner > 0)
            clipper.Push(box, corner, corner, SmoothEdge(matrix), matrix);
        NoteHiding(matrix, box, color, blend);
        AddQuad(matrix, box, white, white, Pack(color, blend));
        if (corner > 0)
            clipper.Pop();
    }

    public void FillEllipse(in Matrix3x2 matrix, in Rect box, Color color, Blend blend = Blend.Normal)
    {
        var white = UseWhite(blend);
        clipper.Push(box, box.Width / 2, box.Height / 2, SmoothEdge(matrix), matrix);
        AddQuad(matrix, box, white, white, Pack(color, blend));
        clipper.Pop();
    }

    /// <summary>
    /// Draws a quad of any shape from its four corners in order, each with a colour from <see cref="Pack"/>, for lines and trails. <paramref name="white"/>
    /// comes from <see cref="UseWhite"/>, which need be called only once for many quads.
    /// </summary>
    internal void FillQuad(Vector2 white, Vector2 a, Vector2 b, Vector2 c, Vector2 d, uint colorA, uint colorB, uint colorC, uint colorD) =>
        AddQuad(new Vertex(a, colorA, white), new Vertex(b, colorB, white), new Vertex(c, colorC, white), new Vertex(d, colorD, white));

    /// <summary>
    /// Draws the part of a sprite between two places along its width, from 0 to 1. Its left and right side lie on the two given lines, so that parts side by
    /// side look bent.
    /// </summary>
    internal void DrawBent(
        Sprite sprite, (Vector2 Low, Vector2 High) left, (Vector2 Low, Vector2 High) right, float from, float to, float height, Color color, Blend blend)
    {
        var unit = height / sprite.Size.Y;
        if (FindImage(sprite, Matrix3x2.Identity, unit, unit) is not { } image)
            return;
        Use(image.Part.Page, blend);
        var (part, packed) = (image.Part, Pack(color, blend));
        var (start, end) = (part.Left + ((part.Right - part.Left) * from), part.Left + ((part.Right - part.Left) * to));
        AddQuad(
            new Vertex(left.High, packed, new Vector2(start, part.Top)),
            new Vertex(right.High, packed, new Vector2(end, part.Top)),
            new Vertex(right.Low, packed, new Vector2(end, part.Bottom)),
            new Vertex(left.Low, packed, new Vector2(start, part.Bottom)));
    }

    /// <summary>
    /// Until <see cref="PopClip"/>, draws only what lies inside the rectangle. Clips inside each other all apply. The edge is smooth and
    /// costs no extra draw call.
    /// </summary>
    public void PushClip(in Matrix3x2 matrix, in Rect box, float corner = 0) =>
        clipper.Push(box, corner, corner, corner > 0 ? SmoothEdge(matrix) : 0, matrix);

    public void PopClip() => clipper.Pop();

    internal void Clear()
    {
        (quadCount, runCount, lastPage) = (0, 0, null);
        views.Clear();
        clipper.Clear();
    }

    /// <summary>Begins a view: everything that follows is drawn through its matrix.</summary>
    /// <param name="unitsToPixels">from the units of the view to pixels, with y down</param>
    /// <param name="spriteRestScale">pixels for each sprite unit while nothing is zoomed</param>
    /// <param name="seen">the visible part, in the units of the view</param>
    internal void SetView(in Matrix3x2 unitsToPixels, float spriteRestScale, in Rect seen)
    {
        (Seen, HidesAll) = (seen, false);
        views.Add(unitsToPixels);
        pixelsPerUnit = MathF.Sqrt(MathF.Abs(unitsToPixels.GetDeterminant()));
        restScale = spriteRestScale;
    }

    /// <summary>
    /// Sets the whirls: holes that distort what is drawn near them while <see cref="IsBending"/> is on. What they pull into view from outside counts as
    /// visible.
    /// </summary>
    internal void SetWhirls(List<Whirl> all)
    {
        whirls.Clear();
        foreach (var whirl in all)
        {
            if (!whirl.IsOpen || !whirl.Reaches.Overlaps(Seen))
                continue;
            whirled = whirls.Count == 0 ? whirl.Reaches : whirled.Joined(whirl.Reaches);
            whirls.Add(whirl);
        }
        if (whirls.Count > 0)
            Seen = Seen.Joined(whirled);
    }

    internal static uint Pack(Color color, Blend blend = Blend.Normal)
    {
        var alpha = Math.Clamp(color.A, 0, 1) * 255;
        var (red, green, blue) = (Shine(color.R), Shine(color.G), Shine(color.B));
        var covering = blend switch
        {
            Blend.Added => (red + green + blue) / 3,   // added light also hides this share of what lies below it
            Blend.Flash => 0u,
            _ => (uint)(alpha + 0.5f),
        };
        return red | (green << 8) | (blue << 16) | (covering << 24);

        uint Shine(float part) => (uint)((Math.Clamp(part, 0, 1) * alpha) + 0.5f);
    }

    private void NoteHiding(in Matrix3x2 matrix, in Rect box, Color color, Blend blend)
    {
        if (color.A < 1 || blend != Blend.Normal || !clipper.IsEmpty || matrix.M12 != 0 || matrix.M21 != 0)
            return;
        var hidden = box.Transformed(matrix).Grown(PixelSize / 4);   // a little larger, because a pixel counts as covered when its centre is
        HidesAll |= hidden.Contains(Seen.Min) && hidden.Contains(Seen.Max);
    }

    private float SmoothEdge(in Matrix3x2 matrix) => 1 / MathF.Max(1e-6f, ScaleOf(matrix) * pixelsPerUnit);

    private static float ScaleOf(in Matrix3x2 matrix) => MathF.Sqrt(MathF.Abs(matrix.GetDeterminant()));

    private SpriteImage? FindImage(Sprite sprite, in Matrix3x2 matrix, float unitX, float unitY)
    {
        var size = MathF.Sqrt(MathF.Abs(matrix.GetDeterminant() * unitX * unitY));
        return Atlas.Find(sprite, size * pixelsPerUnit, restScale);
    }

    /// <summary>Prepares for quads of plain colour, and returns the place on the texture that is white.</summary>
    internal Vector2 UseWhite(Blend blend)
    {
        var page = lastPage ?? Atlas.AnyPage;
        Use(page, blend);
        var white = page.White;
        return new Vector2((white.Left + white.Right) / 2, (white.Top + white.Bottom) / 2);
    }

    // A large picture that covers everything below gets a draw call of its own, as floors do: the graphics card then need not read what was there.
    private void Use(Picture picture, Blend blend, bool covers = false)
    {
        var isMultiplied = blend == Blend.Multiplied;
        var isSolid = covers && blend == Blend.Normal && clipper.IsEmpty;
        var view = views.Count - 1;
        if (runCount > 0 && runs[runCount - 1].View == view && runs[runCount - 1].QuadCount == 0)
            runCount--;   // all quads of the last run were clipped away, so it is dropped
        if (runCount > 0)
        {
            ref var last = ref runs[runCount - 1];
            if (last.Picture == picture && last.IsMultiplied == isMultiplied && last.View == view && (isSolid || !last.IsSolid || last.QuadCount < LeastSolid))
            {
                last.IsSolid &= isSolid;
                return;
            }
        }
        if (runCount == runs.Length)
            Array.Resize(ref runs, runs.Length * 2);
        runs[runCount++] = new Run { Picture = picture, IsMultiplied = isMultiplied, IsSolid = isSolid, View = view, FirstQuad = quadCount };
        lastPage = picture as AtlasPage ?? lastPage;
    }

    private void AddPart(in Matrix3x2 matrix, in Rect box, in AtlasPart from, in Rect part, uint color)
    {
        var (wide, high) = (from.Right - from.Left, from.Bottom - from.Top);
        AddQuad(matrix, box,
            new Vector2(from.Left + (part.X * wide), from.Bottom - (part.Top * high)),
            new Vector2(from.Left + (part.Right * wide), from.Bottom - (part.Y * high)), color);
    }

    private void AddQuad(in Matrix3x2 matrix, in Rect box, in AtlasPart from, uint color) =>
        AddQuad(matrix, box, new Vector2(from.Left, from.Top), new Vector2(from.Right, from.Bottom), color);

    // The texture coordinates are those of the upper left and lower right corner, while the box has y up.
    private void AddQuad(in Matrix3x2 matrix, in Rect box, Vector2 upperLeft, Vector2 lowerRight, uint color)
    {
        var origin = new Vector2(matrix.M31, matrix.M32);
        var (x, y) = (new Vector2(matrix.M11, matrix.M12), new Vector2(matrix.M21, matrix.M22));
        var (left, right) = (origin + (x * box.X), origin + (x * box.Right));
        var (low, high) = (y * box.Y, y * box.Top);
        if (IsBending && AddBent(left + high, right - left, low - high, upperLeft, lowerRight, color))
            return;
        AddQuad(
            new Vertex(left + high, color, upperLeft),
            new Vertex(right + high, color, new Vector2(lowerRight.X, upperLeft.Y)),
            new Vertex(right + low, color, lowerRight),
            new Vertex(left + low, color, new Vector2(upperLeft.X, lowerRight.Y)));
    }

    private void AddQuad(in Vertex a, in Vertex b, in Vertex c, in Vertex d)
    {
        var quad = clipper.IsEmpty ? NextQuad() : clipper.Input;
        quad[0] = a;
        quad[1] = b;
        quad[2] = c;
        quad[3] = d;
        if (!clipper.IsEmpty)
            AddClipped();
    }

    // Draws a quad that a whirl distorts, in pieces small enough to look curved; false when no whirl is near.
    private bool AddBent(Vector2 corner, Vector2 across, Vector2 down, Vector2 upperLeft, Vector2 lowerRight, uint color)
    {
        const float Piece = 0.5f;
        const int Most = 8;
        var min = corner + Vector2.Min(across, Vector2.Zero) + Vector2.Min(down, Vector2.Zero);
        var max = corner + Vector2.Max(across, Vector2.Zero) + Vector2.Max(down, Vector2.Zero);
        if (!whirled.Overlaps(Rect.FromCorners(min, max)))
            return false;
        nearWhirls.Clear();
        foreach (var whirl in whirls)
        {
            if (whirl.Touches(min, max))
                nearWhirls.Add(whirl);
        }
        if (nearWhirls.Count == 0)
            return false;
        var (columns, rows) = (Pieces(across), Pieces(down));
        var (right, below, texture) = (across / columns, down / rows, (lowerRight - upperLeft) / new Vector2(columns, rows));
        Span<Vertex> above = stackalloc Vertex[Most + 1];
        for (var row = 0; row <= rows; row++)
        {
            var last = default(Vertex);
            for (var column = 0; column <= columns; column++)
            {
                var place = corner + (right * column) + (below * row);
                foreach (var whirl in nearWhirls)
                    place = whirl.Bend(place);
                var vertex = new Vertex(place, color, upperLeft + (texture * new Vector2(column, row)));
                if (row > 0 && column > 0)
                    AddQuad(above[column - 1], above[column], vertex, last);
                if (column > 0)
                    above[column - 1] = last;
                last = vertex;
            }
            above[columns] = last;
        }
        return true;

        static int Pieces(Vector2 side) => Math.Clamp((int)MathF.Ceiling(side.Length() / Piece), 1, Most);
    }

    private void AddClipped()
    {
        clipper.Cut();
        for (var p = 0; p < clipper.ResultCount; p++)
        {
            // Turns the polygon into quads; with an odd number of corners the last quad has two equal ones.
            var polygon = clipper.Result(p);
            for (var i = 1; i + 1 < polygon.Length; i += 2)
            {
                var quad = NextQuad();
                quad[0] = polygon[0];
                quad[1] = polygon[i];
                quad[2] = polygon[i + 1];
                quad[3] = polygon[Math.Min(i + 2, polygon.Length - 1)];
            }
        }
    }

    private Span<Vertex> NextQuad()
    {
        if ((quadCount + 1) * 4 > vertices.Length)
            Array.Resize(ref vertices, vertices.Length * 2);
        runs[runCount - 1].QuadCount++;
        return vertices.AsSpan(quadCount++ * 4, 4);
    }
}
