namespace Game.Tables.Dungeons;

/// <summary>How hard a dungeon is for the player's combat rate.</summary>
public enum CombatDifficult
{
    VeryEasy = 0,
    Easy = 1,
    Normal = 2,
    Hard = 3,
    VeryHard = 4,
}
