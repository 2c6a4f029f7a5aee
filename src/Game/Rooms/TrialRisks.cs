namespace Game.Rooms;

/// <summary>What the trials that the player has chosen in the tower do to its rooms.</summary>
public static class TrialRisks
{
    /// <summary>The strength of a trial's risk; 0 outside the tower and before the trial was chosen.</summary>
    public static float GetTrialRisk(this IPoolable asker, TrialType trial)
    {
        var run = DataBase.Current.GetDungeon();
        if (!run.IsRoguelikeDungeon())
            return 0;
        var row = TrialRiskQueries.FindTrialRisk(asker.GetFramework().GetTableStore(), trial, run.GetRoguelike().CountSelectedTrial(trial));
        return row.IsValid() ? row.Value : 0;
    }

    /// <summary>Whether a layer of monsters or traps takes part. Outside the tower all do.</summary>
    public static bool IsLayerOpen(this IPoolable asker, TrialType trial, int layer) =>
        !DataBase.Current.GetDungeon().IsRoguelikeDungeon() || asker.GetTrialRisk(trial) >= layer;
}
