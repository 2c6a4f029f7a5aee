namespace Game.Tables.Dungeons;

/// <summary>The world map a dungeon lies on.</summary>
public enum WorldType
{
    None = 0,
    World1 = 1,
    World2 = 2,
}
