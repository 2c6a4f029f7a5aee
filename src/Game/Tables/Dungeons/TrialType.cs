namespace Game.Tables.Dungeons;

/// <summary>The trials, each named after the stat that it tests. Saves and tables hold these numbers.</summary>
public enum TrialType
{
    STR = 0,
    DEX = 1,
    INT = 2,
    VIT = 3,
    LUC = 4,
}
