namespace Game.Data.Runs;

/// <summary>The doors of a room. East is +x, south is +y.</summary>
[Flags]
public enum DoorType
{
    Close = 1,
    East = 2,
    South = 4,
    West = 8,
    North = 16,
}
