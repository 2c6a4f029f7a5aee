namespace Game.Tables.Rooms;

/// <summary>What waits in a room. Saves hold these numbers.</summary>
public enum RoomType
{
    Empty = 0,
    Ready = 1,
    Start = 2,
    Goal = 3,
    Monster = 4,
    Trap = 5,
    Shop = 6,
    Chest = 7,
    Health = 8,
    Boss = 9,
    GoalBattle = 10,
    GoalHelicopter = 11,
}

public static class RoomTypes
{
    /// <summary>Whether monsters have to be beaten before the way on opens.</summary>
    public static bool HasFight(this RoomType type) =>
        type is RoomType.Monster or RoomType.Boss or RoomType.GoalBattle or RoomType.GoalHelicopter;

    /// <summary>
    /// Whether the room can have a time limit. Bosses take longer, helicopters come at their own time, and other rooms have
    /// nothing to clear.
    /// </summary>
    public static bool CanBeRaced(this RoomType type) => type is RoomType.Monster or RoomType.GoalBattle;
}
