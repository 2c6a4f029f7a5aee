namespace Game.Data.Items;

/// <summary>Reads and changes the items held.</summary>
public readonly struct InventoryDataWrapper(InventoryData data)
{
    private readonly InventoryData _data = data;
}
