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
        var factor = DungeonQueries.FindDungeon(tables, stage.GetDungeon()).TrapDamageUp * 0.001f;
        var difficult = DifficultQueries.FindDifficult(tables, stage.GetStage());
        if (difficult.IsValid())
            factor += difficult.TrapDamageUp;
        long scaled = NumberFormat.FloorToInt(factor * damage);
        if (stage.IsHard())
            scaled = scaled * StageQueries.FindStage(tables, stage.GetStage()).HardTrapDamageUp / PerMille;
        return (int)Math.Min(int.MaxValue, scaled * (trap.GetCombatRate() is { MonsterAttackRate: > 0 and var rate } ? rate : PerMille) / PerMille);
    }
}
