using System.Numerics;
using Engine.Drawing;
using Engine.Maps;
using Game.Fights.Effects;

namespace Game.Places.Summons;

/// <summary>A long hall seen from the side: a wall with torches, and the floor in front of it.</summary>
internal static class StoneHall
{
    private const float Width = 30;        // wide enough for wide windows
    private const float Reach = 14;        // how far tall windows see up and down
    private const float WallBottom = 1.25f;
    private const float Tile = 1.25f;
    private const float CarpetSize = 0.8f;

    // Builds the hall. The lane is the height at which all figures walk.
    public static void Build(Entity hall, RoomTheme theme, float lane)
    {
        AddStone(hall, theme, lane);
        AddLights(hall, theme, lane);
    }

    private static void AddStone(Entity hall, RoomTheme theme, float lane)
    {
        var picture = new Entity("Stone", hall).Add(new MapPicture { Layer = SortingLayer.Ground });
        for (var x = -Width / 2; x < Width / 2; x += Tile)
        {
            for (var y = WallBottom; y > -Reach; y -= Tile)
                Lay(picture, theme, $"dungeon/floor-{1 + (Math.Abs((int)MathF.Round(((5 * x) + (2 * y)) / Tile)) % 6)}", new Vector2(x, y - Tile));
            for (var y = WallBottom; y < Reach; y += 1.2f * Tile)
                Lay(picture, theme, "dungeon/wall-front", new Vector2(x, y));
            Lay(picture, theme, "dungeon/wall-shade", new Vector2(x, WallBottom), hangs: true);
        }
        for (var x = -Width / 2; x < Width / 2; x += CarpetSize)
            Unroll(picture, theme, new Vector2(x, lane));
    }

    // A carpet from left to right, on which the monsters walk.
    private static void Unroll(MapPicture picture, RoomTheme theme, Vector2 start)
    {
        if (theme.Find("dungeon/carpet") is { } carpet)
            picture.Add(carpet, Matrix3x2.CreateScale(CarpetSize) * Matrix3x2.CreateRotation(MathF.PI / 2) * Matrix3x2.CreateTranslation(start));
    }

    // Draws a sprite with its lower left corner at a place, or with the upper left one if it hangs.
    private static void Lay(MapPicture picture, RoomTheme theme, string name, Vector2 corner, bool hangs = false)
    {
        if (theme.Find(name) is not { } sprite)
            return;
        var box = sprite.Box(SpriteRenderer.UnitSize);
        picture.Add(sprite, Matrix3x2.CreateTranslation(-box.Min.X, hangs ? -box.Max.Y : -box.Min.Y) * Matrix3x2.CreateScale(Tile) * Matrix3x2.CreateTranslation(corner));
    }

    private static void AddLights(Entity hall, RoomTheme theme, float lane)
    {
        hall.Add(new AmbientLight { Color = theme.Ambient, Area = Rect.Around(Vector2.Zero, new Vector2(Width, 2 * Reach)) });
        foreach (var x in (ReadOnlySpan<float>)[-4.1f, -1.7f, 1.7f, 4.1f, -7.5f, 7.5f])
        {
            var torch = Hang(hall, theme, "dungeon/torch", x);
            Lamps.AddLamp(torch, theme, 1.3f, hangs: true);
        }
        foreach (var x in (ReadOnlySpan<float>)[-2.9f, 2.9f])
            Hang(hall, theme, "dungeon/banner", x, higher: 0.8f, size: 0.85f);   // hangs between the bar at the top and the display of caught items
        Lamps.AddLight(hall, new Vector2(0, lane), theme.Lamp, 2.6f);
    }

    private static Entity Hang(Entity hall, RoomTheme theme, string sprite, float x, float higher = 0, float size = 1.2f)
    {
        var thing = new Entity(sprite, hall);
        thing.Transform.SetLocalPlace(new Vector3(x, WallBottom + 0.6f + higher, 0), 0, new Vector3(size, size, 1));
        thing.Add(new SpriteRenderer { Sprite = theme.Find(sprite), Layer = SortingLayer.Ground, Order = 1 });
        return thing;
    }
}
