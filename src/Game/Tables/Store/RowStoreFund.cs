namespace Game.Tables.Store;

/// <summary>The kind of progress that a growth fund rewards. Saved games contain these numbers, so they must not change.</summary>
public enum FundCategory
{
    Dungeon = 0,
    SummonWeaponLevel = 1,
    BaseCampLevel = 2,
    RelicCollection = 3,
    Roguelike = 4,
}

/// <summary>Who gets a fund reward: everybody, or only buyers of the fund.</summary>
public enum FundLayer
{
    Free = 0,
    IAP = 1,
}

/// <summary>A reward of a growth fund. The player gets it when the progress has reached <c>Exp</c>.</summary>
public readonly record struct RowStoreFund(
    int Id,
    FundCategory Category,
    string Pid, // id of the product that unlocks the reward; "None" if no purchase belongs to the row
    FundLayer Layer,
    int Step,
    int Exp,
    int ItemId, int Amount,
    int RewardSplit,
    bool IsLast) : ITableRow, IRewardStep
{
    public bool IsFree => Layer == FundLayer.Free;

    public bool IsValid() => Id > 0;
}

public static class StoreFundQueries
{
    private const string NoProduct = "None";

    private static readonly RowKey<RowStoreFund, int> byId = new(row => row.Id);
    private static readonly RowKey<RowStoreFund, string> byPid = new(row => row.Pid);

    public static RowStoreFund FindStoreFund(this ITableStore store, int id) => store.FindRow(byId, id);

    public static RowStoreFund FindFundStep(this ITableStore store, FundCategory category, string pid, FundLayer layer, int step) =>
        GetFundLayer(store, category, pid, layer).FirstOrDefault(row => row.Step == step);

    public static IEnumerable<RowStoreFund> GetFundLayer(ITableStore store, FundCategory category, string pid, FundLayer layer) =>
        store.FindRows(byPid, pid).Where(row => row.Category == category && row.Layer == layer);

    /// <summary>The fund to which the product belongs, or null.</summary>
    public static FundCategory? FindCategory(ITableStore store, string pid) =>
        store.FindRow(byPid, pid) is var row && row.IsValid() ? row.Category : null;

    public static IEnumerable<string> GetFundPids(ITableStore store) =>
        store.GetRows<RowStoreFund>().Select(row => row.Pid).Where(pid => pid != NoProduct).Distinct();
}
