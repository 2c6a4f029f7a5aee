namespace Game.Tables.Rooms;

/// <summary>What waits in a room. Saved games contain these numbers, so they must not change.</summary>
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
    /// <summary>Whether the hero has to beat monsters before the doors open.</summary>
    public static bool HasFight(this RoomType type) =>
        type is RoomType.Monster or RoomType.Boss or RoomType.GoalBattle or RoomType.GoalHelicopter;

    /// <summary>
    /// Whether a timed quest can start in the room. Not with bosses, who take longer, nor with helicopters, which come at their own time; other rooms have
    /// nothing to clear.
    /// </summary>
    public static bool CanBeRaced(this RoomType type) => type is RoomType.Monster or RoomType.GoalBattle;
}
