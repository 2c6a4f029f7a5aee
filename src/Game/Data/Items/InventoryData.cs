namespace Game.Data.Items;

/// <summary>Everything held, in order of first addition. Spending an item keeps its entry.</summary>
public sealed class InventoryData
{
    public List<ItemData> items = [];

    public static InventoryData Default() => new();
}
