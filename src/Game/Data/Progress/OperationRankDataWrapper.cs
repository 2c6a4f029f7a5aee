namespace Game.Data.Progress;

/// <summary>Reads and raises the rank, and knows what it has unlocked.</summary>
public sealed class OperationRankDataWrapper(OperationRankData data, InventoryDataWrapper inventory, ITableStore tables)
{
    private readonly OperationRankData _data = data;
    private readonly InventoryDataWrapper _inventory = inventory;
    private readonly ITableStore _tables = tables;
}
