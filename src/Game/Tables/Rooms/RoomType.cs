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
    /// <summary>Whether monsters bar the way on.</summary>
    public static bool HasFight(this RoomType type) =>
        type is RoomType.Monster or RoomType.Boss or RoomType.GoalBattle or RoomType.GoalHelicopter;

    /// <summary>Whether it can be cleared against the clock: a boss takes longer, a helicopter comes when it comes, and elsewhere there is nothing to clear.</summary>
    public static bool CanBeRaced(this RoomType type) => type is RoomType.Monster or RoomType.GoalBattle;
}
