namespace Game.Rooms.Guides;

/// <summary>Something in a room at which the arrow may point, since it leads on.</summary>
public interface IWayOut
{
    bool IsWayOut { get; }

    /// <summary>The icon on the arrow.</summary>
    string Sign => "icon/door";
}
