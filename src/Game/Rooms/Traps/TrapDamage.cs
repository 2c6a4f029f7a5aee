using Game.Stats;

namespace Game.Rooms.Traps;

/// <summary>How much a trap hurts in the run's dungeon and stage.</summary>
public static class TrapDamage
{
    private const int PerMille = 1000;

    public static int Scale(IPoolable trap, int damage)
    {
        if (!DataBase.HasLoaded)
            return damage;   // a room that is only looked at
        var (tables, stage) = (trap.GetFramework().GetTableStore(), DataBase.Current.GetDungeon().GetStage());
        var factor = NumberFormat.PerMilleToFloat(DungeonQueries.FindDungeon(tables, stage.GetDungeon()).TrapDamageUp);
        var difficult = DifficultQueries.FindDifficult(tables, stage.GetStage());
        if (difficult.IsValid())
            factor += difficult.TrapDamageUp;
        var hard = stage.IsHard() ? StageQueries.FindStage(tables, stage.GetStage()).HardTrapDamageUp : PerMille;
        return Scale(damage, factor, hard, trap.GetCombatRate() is { MonsterAttackRate: > 0 and var rate } ? rate : PerMille);
    }

    /// <param name="damage">of the trap itself</param>
    /// <param name="factor">of dungeon and stage</param>
    /// <param name="hard">per mille, for hard stages</param>
    /// <param name="attackRate">per mille, by how strong the player is</param>
    public static int Scale(int damage, float factor, int hard, int attackRate) =>
        (int)Math.Min(int.MaxValue, (long)NumberFormat.FloorToInt(factor * damage) * hard / PerMille * attackRate / PerMille);
}
