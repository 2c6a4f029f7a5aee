namespace Game.Tables.Dungeons;

public enum DungeonType
{
    Bridge = 0,
    Boss = 1,
    Scroll = 2,
    Sub = 3,
    Helicopter = 4,
    Roguelike = 5,
}
