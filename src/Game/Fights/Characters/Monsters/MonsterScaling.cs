using Game.Stats;

namespace Game.Fights.Characters.Monsters;

public static class MonsterScaling
{
    public static void ApplyStageScaling(IPoolable monster, ref float damage, ref float health)
    {
        if (DataBase.Run is not { } run)
            return;
        var (tables, stage) = (monster.GetTableStore(), run.GetStage());
        var dungeon = tables.FindDungeon(stage.GetDungeon());
        var difficult = tables.FindDifficult(stage.GetStage());
        damage *= NumberFormat.PerMilleToFloat(dungeon.DamageUp) + difficult.DamageUp + run.GetTrialRisk(TrialType.STR);
        health *= NumberFormat.PerMilleToFloat(dungeon.HealthUp) + difficult.HealthUp;
        if (stage.IsHard())
        {
            var row = tables.FindStage(stage.GetStage());
            damage *= NumberFormat.PerMilleToFloat(row.HardDamageUp);
            health *= NumberFormat.PerMilleToFloat(row.HardHealthUp);
        }
        damage *= NumberFormat.PerMilleToFloat(monster.GetCombatRate()?.MonsterAttackRate ?? 1000);
    }

    /// <summary>By which share monsters do everything faster because of the risks that the player has chosen in the tower; 0 elsewhere.</summary>
    public static float FindHaste() => DataBase.HasLoaded ? DataBase.Current.GetDungeon().GetTrialRisk(TrialType.DEX) : 0;
}
