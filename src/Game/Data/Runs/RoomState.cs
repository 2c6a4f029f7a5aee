namespace Game.Data.Runs;

/// <summary>How far a room has been played.</summary>
public enum RoomState
{
    Ready = 0,
    Start = 1,
    Clear = 2,
    Finish = 3,
}
