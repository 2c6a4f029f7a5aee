namespace Game.Rooms;

/// <summary>Told when the hero has come in and the fight begins.</summary>
public interface IRoomStartListener
{
    void OnRoomStart();
}

/// <summary>Told when the fight is over.</summary>
public interface IRoomClearListener
{
    void OnRoomClear();
}

/// <summary>
/// Told when the monsters are dead in a room whose doors had been opened during the fight. The clear event does not come in this
/// case.
/// </summary>
public interface IRoomEndListener
{
    void OnRoomEnd();
}

/// <summary>Told when the doors are open.</summary>
public interface IRoomFinishListener
{
    void OnRoomFinish();
}
