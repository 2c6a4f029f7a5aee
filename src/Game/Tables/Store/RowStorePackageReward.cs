namespace Game.Tables.Store;

/// <summary>What buying a number of repeat packages earns.</summary>
public readonly record struct RowStorePackageReward(
    int Condition,
    int Reward) : ITableRow // drop group
{
    public bool IsValid() => Condition > 0;
}
