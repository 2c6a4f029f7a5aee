/*
 * Holds the first-purchase gift as a table in which all rows together, in table order, make up one
 * gift.
 */
namespace Game.Tables.Store;

/// <summary>A part of the gift for the player's first purchase.</summary>
public readonly record struct RowStoreFirstIAP(
    int Id,
    int ItemId, int Amount,
    int RewardSplit) : ITableRow
{
    public bool IsValid() => Id > 0;
}

public static class StoreFirstIAPQueries
{
    public static IEnumerable<RowStoreFirstIAP> GetFirstIAPRows(ITableStore store) => store.GetRows<RowStoreFirstIAP>();

    /// <summary>
    /// Select is lazy, so each enumeration makes new drops; rows are not checked with IsValid.
    /// </summary>
    public static IEnumerable<Drop> GetFirstIAPDrops(ITableStore store) =>
        GetFirstIAPRows(store).Select(row => new Drop(row.ItemId, row.Amount, row.RewardSplit, isNew: false));
}
