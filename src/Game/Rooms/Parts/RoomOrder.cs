namespace Game.Rooms.Parts;

/// <summary>The drawing order of everything on the ground of a room.</summary>
internal static class RoomOrder
{
    public const int Floor = 0;
    public const int Carpets = 1;
    public const int Walls = 2;
    public const int Doors = 3;
    public const int Furniture = 4;
}
