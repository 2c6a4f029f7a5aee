/*
 * Primary stats by which rows of secondary stats are looked up.
 */
namespace Game.Tables.Stats;

public enum StatsPrimaryType
{
    NON = 0,
    STR = 1,
    DEX = 2,
    INT = 3,
    VIT = 4,
    LUC = 5,
}
