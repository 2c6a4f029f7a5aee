namespace Game.Tables.Rooms;

/// <summary>The part that a room plays on the map of its stage. Saved games contain these numbers, so they must not change.</summary>
public enum RoomCategory
{
    None = 0,
    Ready = 1,
    Start = 2,
    Road = 3,
    Road2 = 4,
    Road3 = 5,
    Goal = 6,
    Bonus = 7,
}
