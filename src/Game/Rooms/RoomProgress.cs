namespace Game.Rooms;

/// <summary>The steps of a visit, each of which the parts of the room are told once.</summary>
public enum RoomProgress
{
    Loaded,
    Started,
    Cleared,

    /// <summary>The hero may leave the room.</summary>
    Finished,
}
