namespace Game.Tables.Store;

/// <summary>
/// Who gets a pass reward: everybody, or only buyers of the pass. <c>Replace</c> marks the reward for a player who already has the hero of the pass.
/// </summary>
public enum BattlePassLayer
{
    Free = 0,
    IAP = 1,
    Replace = 2,
}

/// <summary>A reward of the season pass. The rows of the free track also say how much experience each step needs.</summary>
public readonly record struct RowStoreBattlePass(
    int Id,
    string Pid, // id of the product that unlocks the reward; "None" if no purchase belongs to the row
    BattlePassLayer Layer,
    int Step,
    int Exp, // on free rows: the experience needed for the next step; 0 on the last step
    int ItemId, int Amount,
    int RewardSplit,
    int LimitDay) : ITableRow, IRewardStep // length of the season; only the first row counts
{
    public bool IsFree => Layer == BattlePassLayer.Free;

    public bool IsLast => Exp < 1;

    public bool IsValid() => Id > 0;
}

public static class StoreBattlePassQueries
{
    private const string NoProduct = "None";

    private static readonly RowKey<RowStoreBattlePass, int> byId = new(row => row.Id);
    private static readonly RowKey<RowStoreBattlePass, string> byPid = new(row => row.Pid);
    private static readonly RowKey<RowStoreBattlePass, BattlePassLayer> byLayer = new(row => row.Layer);

    public static RowStoreBattlePass FindBattlePass(this ITableStore store, int id) => store.FindRow(byId, id);

    public static RowStoreBattlePass FindBattlePassByPid(this ITableStore store, string pid) => store.FindRow(byPid, pid);

    public static RowStoreBattlePass FindBattlePassByLayerStep(this ITableStore store, BattlePassLayer layer, int step) =>
        store.FindRows(byLayer, layer).FirstOrDefault(row => row.Step == step);

    public static RowStoreBattlePass FindBattlePassByPidLayerStep(this ITableStore store, string pid, BattlePassLayer layer, int step) =>
        GetBattlePassLayer(store, pid, layer).FirstOrDefault(row => row.Step == step);

    /// <summary>The reward for a player who already has the hero of the pass.</summary>
    public static RowStoreBattlePass GetSubstituteReward(ITableStore store) => store.FindRow(byLayer, BattlePassLayer.Replace);

    public static IEnumerable<RowStoreBattlePass> GetBattlePassLayer(ITableStore store, string pid, BattlePassLayer layer) =>
        store.FindRows(byPid, pid).Where(row => row.Layer == layer);

    public static IEnumerable<string> GetBattlePassPids(ITableStore store) =>
        store.GetRows<RowStoreBattlePass>().Select(row => row.Pid).Where(pid => pid != NoProduct).Distinct();

    public static int GetSeasonDays(ITableStore store) => store.GetRows<RowStoreBattlePass>().FirstOrDefault().LimitDay;

    public static void GetStepByExp(ITableStore store, int exp, out int step, out int expInStep, out int expOfStep) =>
        (step, expInStep, expOfStep) = ExpLadder.Climb(store.FindRows(byLayer, BattlePassLayer.Free), row => (row.Step, row.Exp), exp);

    public static int GetStep(ITableStore store, int exp)
    {
        GetStepByExp(store, exp, out var step, out _, out _);
        return step;
    }
}
