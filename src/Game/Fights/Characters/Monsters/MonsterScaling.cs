using Game.Stats;

namespace Game.Fights.Characters.Monsters;

/// <summary>Makes monsters as strong as the run asks for.</summary>
public static class MonsterScaling
{
    private const float PerMille = 0.001f;

    public static void ApplyStageScaling(IPoolable monster, ref float damage, ref float health)
    {
        if (!DataBase.HasLoaded || !DataBase.Current.GetDungeon().IsInProgress())
            return;
        var (tables, run) = (monster.GetFramework().GetTableStore(), DataBase.Current.GetDungeon());
        var stage = run.GetStage();
        var dungeon = DungeonQueries.FindDungeon(tables, stage.GetDungeon());
        var difficult = DifficultQueries.FindDifficult(tables, stage.GetStage());
        var damageUp = (dungeon.DamageUp * PerMille) + difficult.DamageUp;
        if (run.IsRoguelikeDungeon())
            damageUp += Risk(tables, run, TrialType.STR);
        damage *= damageUp;
        health *= (dungeon.HealthUp * PerMille) + difficult.HealthUp;
        if (stage.IsHard())
        {
            var row = StageQueries.FindStage(tables, stage.GetStage());
            damage *= row.HardDamageUp * PerMille;
            health *= row.HardHealthUp * PerMille;
        }
        damage *= (monster.GetCombatRate()?.MonsterAttackRate ?? 1000) * PerMille;
    }

    /// <summary>The share by which a climb of the tower makes them quicker.</summary>
    public static float FindHaste(IPoolable monster) =>
        DataBase.HasLoaded && DataBase.Current.GetDungeon() is var run && run.IsInProgress() && run.IsRoguelikeDungeon()
            ? Risk(monster.GetFramework().GetTableStore(), run, TrialType.DEX)
            : 0;

    private static float Risk(ITableStore tables, DungeonDataWrapper run, TrialType trial) =>
        TrialRiskQueries.FindTrialRisk(tables, trial, run.GetRoguelike().CountSelectedTrial(trial)).Value;
}
