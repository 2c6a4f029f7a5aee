using Game.Stats;

namespace Game.Rooms.Traps;

/// <summary>The damage of traps in the dungeon and stage of the run.</summary>
public static class TrapDamage
{
    private const int PerMille = 1000;

    public static int Scale(IPoolable trap, int damage)
    {
        if (!DataBase.HasLoaded)
            return damage;   // a preview of the room has no save, and so no dungeon that changes the damage
        var (tables, stage) = (trap.GetTableStore(), DataBase.Current.GetDungeon().GetStage());
        var factor = NumberFormat.PerMilleToFloat(tables.FindDungeon(stage.GetDungeon()).TrapDamageUp);
        var difficult = tables.FindDifficult(stage.GetStage());
        if (difficult.IsValid())
            factor += difficult.TrapDamageUp;
        var hard = stage.IsHard() ? tables.FindStage(stage.GetStage()).HardTrapDamageUp : PerMille;
        var rate = trap.GetCombatRate() is { MonsterAttackRate: > 0 } strength ? strength.MonsterAttackRate : PerMille;
        return (int)Math.Min(int.MaxValue, (long)NumberFormat.FloorToInt(factor * damage) * hard / PerMille * rate / PerMille);
    }
}
