namespace Game.Tables.Store;

/// <summary>A part of the present for the first purchase ever.</summary>
public readonly record struct RowStoreFirstIAP(
    int Id,
    int ItemId, int Amount,
    int RewardSplit) : ITableRow
{
    public bool IsValid() => Id > 0;
}
