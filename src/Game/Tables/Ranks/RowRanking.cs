namespace Game.Tables.Ranks;

/// <summary>A league of the ranking race: players with a similar combat rate, their rivals and the prizes.</summary>
public readonly record struct RowRanking(
    int Id,
    int ComabatMin, int ComabatMax, // the lowest and the highest combat rate in this league
    int Goal,
    int Group, // the group in the table of rivals from which this league takes its rivals
    int GrowthComabatPerSession,
    int ItemId, int Amount, // the prize for everybody below third place
    int ItemIdRank1, int AmountRank1,
    int ItemIdRank2, int AmountRank2,
    int ItemIdRank3, int AmountRank3) : ITableRow
{
    public bool IsValid() => Id > 0;

    public (int ItemId, int Amount) GetPrize(int rank) => rank switch
    {
        1 => (ItemIdRank1, AmountRank1),
        2 => (ItemIdRank2, AmountRank2),
        3 => (ItemIdRank3, AmountRank3),
        _ => (ItemId, Amount),
    };
}

public static class RankingQueries
{
    private static readonly RowKey<RowRanking, int> byId = new(row => row.Id);

    public static RowRanking FindRanking(this ITableStore store, int id) => store.FindRow(byId, id);

    public static RowRanking FindRankingByCombat(this ITableStore store, int combatRating) =>
        store.FindRow<RowRanking>(row => row.ComabatMin <= combatRating && combatRating <= row.ComabatMax);
}
