namespace Game.Rooms.Parts;

/// <summary>What of a room's ground lies above what.</summary>
internal static class RoomOrder
{
    public const int Floor = 0;
    public const int Carpets = 1;
    public const int Walls = 2;
    public const int Doors = 3;
    public const int Furniture = 4;
}
