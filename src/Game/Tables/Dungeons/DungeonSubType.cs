namespace Game.Tables.Dungeons;

/// <summary>The theme of a side run, which is a dungeon outside of the campaign.</summary>
public enum DungeonSubType
{
    None = 0,
    Helicopter = 1,
    BigPig = 2,
    Treasure = 3,
    Thema1 = 4,
    Thema2 = 5,
    Thema3 = 6,
    Thema4 = 7,
    Thema5 = 8,
}
