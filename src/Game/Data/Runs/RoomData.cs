namespace Game.Data.Runs;

/// <summary>One cell of a stage's map.</summary>
public sealed class RoomData
{
    public bool fog;
    public int posX;
    public int posY;
    public RoomCategory roomCategory;
    public RoomType roomType;
    public RoomState roomState;
    public DoorType doorType;
    public int roomId;
    public bool ablePig;

    public static RoomData Default(bool fog, int x, int y) => new()
    {
        fog = fog,
        posX = x,
        posY = y,
        roomState = RoomState.Start,
        ablePig = true,
    };

    public void AddDoor(DoorType door) => doorType |= door;
}
