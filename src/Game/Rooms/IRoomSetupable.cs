namespace Game.Rooms;

/// <summary>A part of a room that has to be prepared when the room has been loaded. The parts are prepared one after the other.</summary>
public interface IRoomSetupable
{
    Task RoomSetup();
}
