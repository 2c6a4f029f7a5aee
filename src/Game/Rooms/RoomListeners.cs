namespace Game.Rooms;

/// <summary>A part of a room that is told when the hero has come in and the fight begins.</summary>
public interface IRoomStartListener
{
    void OnRoomStart();
}

/// <summary>A part of a room that is told when the fight is over.</summary>
public interface IRoomClearListener
{
    void OnRoomClear();
}

/// <summary>
/// A part of a room that is told when the monsters are dead although the doors had been opened during the fight. The clear event does not come in this case.
/// </summary>
public interface IRoomEndListener
{
    void OnRoomEnd();
}

/// <summary>A part of a room that is told when the doors are open.</summary>
public interface IRoomFinishListener
{
    void OnRoomFinish();
}

/// <summary>A part of a room that is told, perhaps several times, when no fight goes on any more or none ever will.</summary>
public interface IRoomOverListener : IRoomClearListener, IRoomEndListener, IRoomFinishListener
{
    void OnRoomOver();

    void IRoomClearListener.OnRoomClear() => OnRoomOver();

    void IRoomEndListener.OnRoomEnd() => OnRoomOver();

    void IRoomFinishListener.OnRoomFinish() => OnRoomOver();
}
