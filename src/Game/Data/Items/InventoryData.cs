namespace Game.Data.Items;

/// <summary>All items of the player, in the order in which he first got them. A stack that is used up keeps its entry.</summary>
public sealed class InventoryData
{
    public List<ItemData> items = [];

    public static InventoryData Default() => new();
}
