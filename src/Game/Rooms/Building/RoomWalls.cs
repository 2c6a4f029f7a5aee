using System.Numerics;
using Engine.Maps;
using Game.Rooms.Parts;

namespace Game.Rooms.Building;

/// <summary>
/// Draws the walls: dark tops with a cap along each edge, and a front where floor lies below. Columns and lines are counted from the
/// upper left.
/// </summary>
internal sealed class RoomWalls(RoomPlan plan, MapPicture picture)
{
    private const float CapWidth = 0.3f;
    private const float High = 1.2f;
    private const float Low = 0.7f;   // the height of the front of a wall that is only one tile deep
    private const int TilesBeyondMap = 2;
    private const float OutlineWidth = 0.04f;
    private const float ShadeSlant = 0.5f;   // how far shadows slant, since the light comes from the upper left

    private static readonly Color ink = Color.Parse("22162e");

    private readonly TiledMap map = plan.Map;

    private readonly record struct Top(float Start, float End);

    private readonly record struct Front(int Bottom, float Height, int TileLine);

    public void Draw()
    {
        DrawAround();
        var columns = Enumerable.Range(-1, map.Width + 2).ToDictionary(x => x, FindParts);
        for (var x = 0; x < map.Width; x++)
        {
            foreach (var front in columns[x].Fronts)
                DrawFront(x, front);
            foreach (var top in columns[x].Tops)
                DrawTop(x, top);
        }
        for (var x = 0; x < map.Width; x++)
        {
            foreach (var top in columns[x].Tops)
            {
                DrawSideCaps(x, top, columns[x - 1].Tops, isRight: false);
                DrawSideCaps(x, top, columns[x + 1].Tops, isRight: true);
            }
        }
        for (var x = 0; x < map.Width; x++)
        {
            foreach (var (start, end) in columns[x].Tops)
            {
                if (start > -TilesBeyondMap)
                    Put("dungeon/wall-cap", x, start);
                if (end < map.Height + TilesBeyondMap && end - start > CapWidth)
                    Put("dungeon/wall-cap", x, end - CapWidth);
            }
        }
        for (var x = 0; x < map.Width; x++)
        {
            DrawEnds(x, columns[x], columns[x - 1], isRight: false);
            DrawEnds(x, columns[x], columns[x + 1], isRight: true);
        }
    }

    // Where a wall ends, it has an outline down to the floor, and on its right side a shadow on the floor.
    private void DrawEnds(int x, (List<Top> Tops, List<Front> Fronts) column, (List<Top> Tops, List<Front> Fronts) beside, bool isRight)
    {
        var others = Bodies(beside);
        foreach (var (start, end) in Bodies(column).SelectMany(body => GapsIn(body, others)))
        {
            picture.Fill(new Rect(x + (isRight ? 1 - OutlineWidth : 0) - (map.Width / 2f), (map.Height / 2f) - end, OutlineWidth, end - start), ink);
            if (isRight)
                Put("dungeon/wall-shade", x + 1, end, -90, end - start);
        }

        static List<Top> Bodies((List<Top> Tops, List<Front> Fronts) parts) =>
            [.. parts.Tops.Select((top, i) => i < parts.Fronts.Count ? top with { End = parts.Fronts[i].Bottom } : top)];
    }

    // Fills the space outside of the room's walls, which is visible on wide screens.
    private void DrawAround()
    {
        const float Far = 10;
        var (width, height) = (map.Width / 2f, (map.Height / 2f) + TilesBeyondMap);
        picture.Fill(new Rect(-width - Far, -height, Far, 2 * height), plan.Theme.WallTop);
        picture.Fill(new Rect(width, -height, Far, 2 * height), plan.Theme.WallTop);
        picture.Fill(new Rect(-width - Far, height, 2 * (width + Far), Far), plan.Theme.WallTop);
        picture.Fill(new Rect(-width - Far, -height - Far, 2 * (width + Far), Far), plan.Theme.WallTop);
    }

    private (List<Top> Tops, List<Front> Fronts) FindParts(int x)
    {
        var (tops, fronts) = (new List<Top>(), new List<Front>());
        if (x < 0 || x >= map.Width)
            return ([new Top(-TilesBeyondMap, map.Height + TilesBeyondMap)], fronts);
        for (var y = 0; y < map.Height; y++)
        {
            if (WallAt(x, y) == null)
                continue;
            var start = y;
            while (y < map.Height && WallAt(x, y) != null)
                y++;
            var first = start > 0 ? start : -TilesBeyondMap;
            if (y == map.Height)
            {
                tops.Add(new Top(first, y + TilesBeyondMap));
                break;
            }
            var isThin = y - start == 1 && start > 0;
            tops.Add(new Top(first, isThin ? start + CapWidth : y - High));
            fronts.Add(new Front(y, isThin ? Low : High, y - 1));
        }
        return (tops, fronts);
    }

    private void DrawFront(int x, Front front)
    {
        var sprite = plan.Theme.Find(WallAt(x, front.TileLine)!.Properties.Text("sprite"));
        picture.Add(sprite, MapPlace.At(map, x, front.Bottom), part: new Rect(0, 0, 1, front.Height / High));
        picture.Add(plan.Theme.Find("dungeon/wall-shade"), Matrix3x2.CreateSkew(-ShadeSlant, 0) * MapPlace.At(map, x, front.Bottom));
    }

    private void DrawTop(int x, Top top)
    {
        const float Overlap = 0.01f;
        picture.Fill(
            new Rect(x - Overlap - (map.Width / 2f), (map.Height / 2f) - top.End, 1 + (2 * Overlap), top.End - top.Start), plan.Theme.WallTop);
        for (var y = (int)top.Start; y < (int)top.End; y++)
        {
            if (y >= top.Start && y + 1 <= top.End)
                Put("dungeon/wall-top", x, y);
        }
    }

    private void DrawSideCaps(int x, Top top, List<Top> beside, bool isRight)
    {
        foreach (var gap in GapsIn(top, beside))
        {
            var start = gap.Start - (gap.Start > top.Start ? CapWidth : 0);
            var end = gap.End + (gap.End < top.End ? CapWidth : 0);
            var count = Math.Max(1, (int)MathF.Round(end - start));
            var length = (end - start) / count;
            for (var i = 0; i < count; i++)
                Put("dungeon/wall-cap", x + (isRight ? 1 : CapWidth), start + (length * i), 90, length);
        }
    }

    /// <summary>The parts of a wall's top beside which the next column has no wall top.</summary>
    private static List<Top> GapsIn(Top top, List<Top> beside)
    {
        List<Top> left = [top];
        foreach (var other in beside)
        {
            left = [.. left.SelectMany<Top, Top>(piece =>
                [piece with { End = MathF.Min(piece.End, other.Start) }, piece with { Start = MathF.Max(piece.Start, other.End) }])
                .Where(piece => piece.End - piece.Start > 0.01f)];
        }
        return left;
    }

    private void Put(string sprite, float x, float y, float turn = 0, float stretch = 1) =>
        picture.Add(plan.Theme.Find(sprite), MapPlace.At(map, x, y, turn, stretch));

    private MapTile? WallAt(int x, int y) => map.TileAt("wall", x, map.Height - 1 - y);
}
