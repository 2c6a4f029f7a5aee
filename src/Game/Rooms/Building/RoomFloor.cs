using System.Numerics;
using Engine.Drawing;
using Engine.Maps;
using Game.Rooms.Parts;

namespace Game.Rooms.Building;

/// <summary>Draws the floor, and water, lava and holes with their edges. Columns and lines are counted from the upper left.</summary>
internal sealed class RoomFloor(RoomPlan plan, MapPicture picture)
{
    private const float BankShift = 0.24f;
    private const int NorthWall = 2;   // the number of wall rows in the north; the other sides have one row

    private static readonly Color depth = Color.Parse("22162e");
    private static readonly Color strewn = Color.White.WithAlpha(0.7f);

    private readonly TiledMap map = plan.Map;

    public void Draw()
    {
        foreach (var (x, y) in Cells())
        {
            if (TileAt("floor", x, y) is { } tile && !IsBridge(x, y))
                Put(tile.Properties.Text("sprite"), x, y);
        }
        Strew();
        DrawEmblem();
        var bridges = Cells().Where(cell => IsBridge(cell.X, cell.Y)).ToList();
        var below = Cells().Select(cell => TileAt("hazard", cell.X, cell.Y)).FirstOrDefault(tile => tile != null);
        var deep = Cells().Where(cell => IsDeep(cell.X, cell.Y)).ToList();
        foreach (var (x, y) in deep)
            DrawPool((TileAt("hazard", x, y) ?? below)?.Properties.Text("sprite") ?? "", x, y);
        foreach (var (x, y) in deep)
            DrawRims(x, y);
        foreach (var (x, y) in bridges)
        {
            var isTurned = TileAt("floor", x, y)!.Properties.Number("rotation") != 0;
            Put("dungeon/bridge", x + (isTurned ? 1 : 0), y, isTurned ? 90 : 0);
        }
    }

    // A few things lie about, so that the floor does not look like tiles.
    private void Strew()
    {
        const int Apart = 4;
        const int Kinds = 2;
        foreach (var (x, y) in Cells().Where(cell => (cell.Y - 1) % (Apart - 1) == 0 && (cell.X + Apart - 1 - (cell.Y % Apart)) % Apart == 0))
        {
            var number = (x * 7) + (y * 5);
            if (number % 3 == 0 || TileAt("floor", x, y) == null || TileAt("wall", x, y) != null)
                continue;
            var place = Matrix3x2.CreateScale(number % 4 < 2 ? 1.2f : -1.2f, 1.2f) * MapPlace.At(map, x + 0.5f, y + 0.5f);
            picture.Add(plan.Theme.Find($"dungeon/strew-{1 + (number % Kinds)}"), place, strewn);
        }
    }

    // The emblem of the dungeon lies in the free spot nearest to the middle of the floor, unless the map has another large picture on the floor.
    private void DrawEmblem()
    {
        const int Wide = 4;
        const float Large = 1.2f;   // wider pictures are large, such as carpets or rails; bones are smaller
        if (plan.Theme.Emblem is not { } emblem || plan.ObjectsOf("ground").Any(thing => plan.FindSprite(thing)?.Size.X > emblem.Size.X))
            return;
        var middle = new Vector2(map.Width, map.Height + NorthWall - 1) / 2;
        var others = plan.ObjectsOf("ground").Where(thing => plan.FindSprite(thing)?.Size.X * SpriteRenderer.UnitSize > Large)
            .Select(thing => MapPlace.Of(map, thing.Position)).ToList();
        var corners = Cells().SelectMany(cell => new[] { 0, 0.5f }.Select(half => new Vector2(cell.X, cell.Y + half))).Where(IsFree).ToList();
        if (corners.Count == 0)
            return;
        var spot = corners.Select(corner => corner + new Vector2(Wide / 2f)).MinBy(spot => Vector2.DistanceSquared(spot, middle));
        picture.Add(emblem, MapPlace.At(map, spot.X, spot.Y));

        bool IsFree(Vector2 corner)
        {
            var end = corner + new Vector2(Wide);
            for (var x = (int)corner.X; x < end.X; x++)
            {
                for (var y = (int)corner.Y; y < end.Y; y++)
                {
                    if (TileAt("floor", x, y) == null || TileAt("wall", x, y) != null || IsDeep(x, y))
                        return false;
                }
            }
            return !others.Exists(thing => thing.X > corner.X && thing.Y > corner.Y && thing.X < end.X && thing.Y < end.Y);
        }
    }

    private void DrawPool(string sprite, int x, int y)
    {
        var isHole = sprite.Length == 0;
        if (isHole)
            picture.Fill(new Rect(x - (map.Width / 2f), (map.Height / 2f) - y - 1, 1, 1), depth);
        else
            Put(sprite, x, y);
        if (IsDeep(x, y - 1))
            return;
        ReadOnlySpan<float> strengths = isHole ? [1, 0.55f, 0.25f] : [1];
        for (var i = 0; i < strengths.Length; i++)
            Put("dungeon/pool-edge", x, y + (BankShift * i), color: Color.White.WithAlpha(strengths[i]));
    }

    private void DrawRims(int x, int y)
    {
        const float Wide = 0.14f;
        if (!IsDeep(x - 1, y))
            Put("dungeon/pool-rim", x + Wide, y, 90);
        if (!IsDeep(x + 1, y))
            Put("dungeon/pool-rim", x + 1, y, 90);
        if (!IsDeep(x, y + 1))
            Put("dungeon/pool-rim", x, y + 1 - Wide);
    }

    private void Put(string sprite, float x, float y, float turn = 0, Color? color = null) =>
        picture.Add(plan.Theme.Find(sprite), MapPlace.At(map, x, y, turn), color);

    private IEnumerable<(int X, int Y)> Cells()
    {
        for (var y = 0; y < map.Height; y++)
        {
            for (var x = 0; x < map.Width; x++)
                yield return (x, y);
        }
    }

    private MapTile? TileAt(string layer, int x, int y) => map.TileAt(layer, x, map.Height - 1 - y);

    private bool IsBridge(int x, int y) => TileAt("floor", x, y)?.Properties.Text("sprite") == "dungeon/bridge";

    private bool IsDeep(int x, int y) => TileAt("hazard", x, y) != null || IsBridge(x, y);
}
