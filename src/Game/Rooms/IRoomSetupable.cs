namespace Game.Rooms;

/// <summary>A part of a room that prepares itself when the room has been loaded. The next part waits for it.</summary>
public interface IRoomSetupable
{
    Task RoomSetup();
}
