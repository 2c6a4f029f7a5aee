namespace Game.Rooms.Guides;

/// <summary>What stands in a room and leads out of it once its time has come.</summary>
public interface IWayOut
{
    bool IsWayOut { get; }

    /// <summary>The picture on the arrow that leads there.</summary>
    string Sign => "icon/door";
}
