namespace Game.Tables.Dungeons;

/// <summary>What a dungeon expects of the player's combat rate, and what a gap to it does to both sides' attacks.</summary>
public readonly record struct RowDungeonCombat(
    int Id,
    int RecommendCombat,
    // Gaps of recommended minus actual rate, in falling order; the last three are negative.
    int DiffHighCap, int DiffVeryHard, int DiffHard, int DiffEasy, int DiffVeryEasy, int DiffLowCap,
    // Attack in per mille at each of these gaps, and at a gap of 0.
    int PlayerAtkHighCap, int PlayerAtkVeryHard, int PlayerAtkHard, int PlayerAtkNormal, int PlayerAtkEasy, int PlayerAtkVeryEasy, int PlayerAtkLowCap,
    int MobAtkHighCap, int MobAtkVeryHard, int MobAtkHard, int MobAtkNormal, int MobAtkEasy, int MobAtkVeryEasy, int MobAtkLowCap) : ITableRow
{
    public bool IsValid() => Id > 0;
}
