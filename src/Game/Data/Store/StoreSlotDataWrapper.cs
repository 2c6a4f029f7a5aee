namespace Game.Data.Store;

public readonly struct StoreSlotDataWrapper(StoreSlotData data)
{
    private readonly StoreSlotData _data = data;

    /// <summary>The player's choice for a slot of a package. Its record is made when there is none yet.</summary>
    public StoreSlotItemDataWrapper GetItem(string pid, int slotIndex) =>
        new(_data.items.FindOrAdd(IsOf(pid, slotIndex), () => new StoreSlotItemData { pid = pid, slotIndex = slotIndex }));

    public StoreSlotItemDataWrapper FindItem(string pid, int slotIndex) => new(_data.items.Find(IsOf(pid, slotIndex)));

    public void RemoveItem(string pid, int slotIndex) => _data.items.RemoveAll(IsOf(pid, slotIndex));

    /// <summary>Clears the player's choices after he has received the package.</summary>
    public void ClearSelections(string pid)
    {
        foreach (var item in _data.items)
        {
            if (item.pid == pid)
                item.selectedItemId = item.selectedAmount = 0;
        }
    }

    private static Predicate<StoreSlotItemData> IsOf(string pid, int slotIndex) => item => item.pid == pid && item.slotIndex == slotIndex;
}

public readonly struct StoreSlotItemDataWrapper(StoreSlotItemData? data)
{
    private readonly StoreSlotItemData? _data = data;

    public bool IsValid() => !string.IsNullOrEmpty(_data?.pid);

    public int GetSelectedItemId() => _data?.selectedItemId ?? 0;

    public int GetSelectedAmount() => _data?.selectedAmount ?? 0;

    public void SetSelected(int itemId, int amount) => (_data!.selectedItemId, _data.selectedAmount) = (itemId, amount);

    public bool IsSelected() => _data is { selectedItemId: > 0, selectedAmount: > 0 };
}
