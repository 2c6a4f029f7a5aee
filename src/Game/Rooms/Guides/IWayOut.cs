namespace Game.Rooms.Guides;

/// <summary>Something in a room at which the arrow beside the hero may point, since it helps the player to go on.</summary>
public interface IWayOut
{
    bool IsWayOut { get; }

    /// <summary>The icon on the arrow.</summary>
    string Sign => "icon/door";
}
