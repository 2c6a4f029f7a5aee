namespace Game.Rooms;

/// <summary>The hero has come in and the fight begins.</summary>
public interface IRoomStartListener
{
    void OnRoomStart();
}

/// <summary>The fight is over.</summary>
public interface IRoomClearListener
{
    void OnRoomClear();
}

/// <summary>The room stops, whatever its state; the game itself never asks for it.</summary>
public interface IRoomEndListener
{
    void OnRoomEnd();
}

/// <summary>The way on is open.</summary>
public interface IRoomFinishListener
{
    void OnRoomFinish();
}
