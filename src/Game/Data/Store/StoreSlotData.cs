namespace Game.Data.Store;

/// <summary>The rewards chosen for the selectable slots of packages.</summary>
public sealed class StoreSlotData
{
    public List<StoreSlotItemData> items = [];

    public static StoreSlotData Default() => new();
}

public sealed class StoreSlotItemData
{
    public string pid = "";
    public int slotIndex;        // 1 to 3
    public int selectedItemId;   // the item that the player has chosen; 0 when there is none
    public int selectedAmount;
}
