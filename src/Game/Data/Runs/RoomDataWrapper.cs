namespace Game.Data.Runs;

/// <summary>Reads and changes one room of a stage; empty when there is none.</summary>
public readonly struct RoomDataWrapper(RoomData? data)
{
    private readonly RoomData? _data = data;

    public RoomCategory GetRoomCategory() => _data?.roomCategory ?? RoomCategory.None;

    public RoomType GetRoomType() => _data?.roomType ?? RoomType.Empty;

    public RoomState GetRoomState() => _data?.roomState ?? RoomState.Ready;

    public void SetRoomState(RoomState state) => _data?.roomState = state;

    public bool HasDoor(DoorType door) => _data != null && (_data.doorType & door) == door;

    public int GetRoomId() => _data?.roomId ?? 0;

    /// <summary>Whether a treasure pig may still appear in the room.</summary>
    public bool IsAblePig() => _data?.ablePig ?? false;

    public void DisablePig() => _data?.ablePig = false;

    public bool HasFog() => _data?.fog ?? false;

    public void ClearFog() => _data?.fog = false;
}
