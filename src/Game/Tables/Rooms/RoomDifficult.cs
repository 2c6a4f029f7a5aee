namespace Game.Tables.Rooms;

/// <summary>The difficulty that a room is made for. Rooms for trials name the stat that is tried instead. <c>Common</c> rooms fit everywhere.</summary>
public enum RoomDifficult
{
    Common = 0,
    Normal = 1,
    Hard = 2,
    STR = 3,
    DEX = 4,
    INT = 5,
    VIT = 6,
    LUC = 7,
}
