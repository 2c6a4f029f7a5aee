namespace Game.Tables.Dungeons;

/// <summary>The combat rate that a dungeon expects of the player, and what a gap to it does to the attacks of both sides.</summary>
public readonly record struct RowDungeonCombat(
    int Id,
    int RecommendCombat,
    // Gaps between the recommended combat rate and the player's, from the largest to the smallest; the last three are negative.
    int DiffHighCap, int DiffVeryHard, int DiffHard, int DiffEasy, int DiffVeryEasy, int DiffLowCap,
    // Factors for the damage of the player and of monsters, in per mille, at each of these gaps between the combat rates; Normal is for a gap of 0.
    int PlayerAtkHighCap, int PlayerAtkVeryHard, int PlayerAtkHard, int PlayerAtkNormal, int PlayerAtkEasy, int PlayerAtkVeryEasy, int PlayerAtkLowCap,
    int MobAtkHighCap, int MobAtkVeryHard, int MobAtkHard, int MobAtkNormal, int MobAtkEasy, int MobAtkVeryEasy, int MobAtkLowCap) : ITableRow
{
    public bool IsValid() => Id > 0;

    private const int Unchanged = 1000;

    public CombatDifficult GetCombatDifficult(int combatPower)
    {
        if (!IsValid())
            return CombatDifficult.Normal;
        var gap = RecommendCombat - combatPower;
        if (gap >= DiffVeryHard)
            return CombatDifficult.VeryHard;
        if (gap >= DiffHard)
            return CombatDifficult.Hard;
        if (gap <= DiffVeryEasy)
            return CombatDifficult.VeryEasy;
        return gap > DiffEasy ? CombatDifficult.Normal : CombatDifficult.Easy;
    }

    /// <summary>The factor for the damage that a player with this combat rate deals in the dungeon, in per mille.</summary>
    public int GetPlayerAttackRate(int combatPower) => GetAttackRate(
        combatPower, PlayerAtkHighCap, PlayerAtkVeryHard, PlayerAtkHard, PlayerAtkNormal, PlayerAtkEasy, PlayerAtkVeryEasy, PlayerAtkLowCap);

    /// <summary>The factor for the damage that monsters in the dungeon deal to a player with this combat rate, in per mille.</summary>
    public int GetMonsterAttackRate(int combatPower) => GetAttackRate(
        combatPower, MobAtkHighCap, MobAtkVeryHard, MobAtkHard, MobAtkNormal, MobAtkEasy, MobAtkVeryEasy, MobAtkLowCap);

    public static float Interpolate(float value, float from, float to, float atFrom, float atTo)
    {
        if (MathF.Abs(to - from) < 0.001f)
            return atFrom;
        return atFrom + ((atTo - atFrom) * Math.Clamp((value - from) / (to - from), 0, 1));
    }

    private int GetAttackRate(
        int combatPower, int highCap, int veryHard, int hard, int normal, int easy, int veryEasy, int lowCap)
    {
        if (!IsValid())
            return Unchanged;
        float gap = RecommendCombat - combatPower;
        var rate =
            gap >= DiffHighCap ? highCap :
            gap >= DiffVeryHard ? Interpolate(gap, DiffVeryHard, DiffHighCap, veryHard, highCap) :
            gap >= DiffHard ? Interpolate(gap, DiffHard, DiffVeryHard, hard, veryHard) :
            gap >= 0 ? Interpolate(gap, 0, DiffHard, normal, hard) :
            gap >= DiffEasy ? Interpolate(gap, DiffEasy, 0, easy, normal) :
            gap >= DiffVeryEasy ? Interpolate(gap, DiffVeryEasy, DiffEasy, veryEasy, easy) :
            gap >= DiffLowCap ? Interpolate(gap, DiffLowCap, DiffVeryEasy, lowCap, veryEasy) :
            lowCap;
        return (int)rate;
    }
}

public static class DungeonCombatQueries
{
    private static readonly RowKey<RowDungeonCombat, int> byId = new(row => row.Id);

    public static RowDungeonCombat FindDungeonCombat(this ITableStore store, int dungeonId) => store.FindRow(byId, dungeonId);
}
