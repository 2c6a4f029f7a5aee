using System.Numerics;
using Engine.Maps;

namespace Game.Rooms.Building;

/// <summary>Converts between maps, where places are counted from the upper left corner and angles clockwise, and rooms.</summary>
internal static class MapPlace
{
    /// <summary>Converts a place in the room to one on the map.</summary>
    public static Vector2 Of(TiledMap map, Vector2 place) => new(place.X + (map.Width / 2f), (map.Height / 2f) - place.Y);

    public static Matrix3x2 At(TiledMap map, float x, float y, float turn = 0, float stretch = 1) =>
        Matrix3x2.CreateScale(stretch, 1) * Matrix3x2.CreateRotation(-turn * (MathF.PI / 180))
        * Matrix3x2.CreateTranslation(x - (map.Width / 2f), (map.Height / 2f) - y);
}
