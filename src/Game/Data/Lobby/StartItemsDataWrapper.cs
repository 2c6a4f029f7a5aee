namespace Game.Data.Lobby;

public readonly struct StartItemsDataWrapper(StartItemsData? data)
{
    private readonly StartItemsData? _data = data;

    public IEnumerable<StartItemDataWrapper> GetItems() => (_data?.items ?? []).Select(item => new StartItemDataWrapper(item));

    public StartItemDataWrapper GetItem(int index) => new(_data?.items[index]);

    public IEnumerable<StartItemDataWrapper> GetSlots() => (_data?.slots ?? []).Select(item => new StartItemDataWrapper(item));

    public StartItemDataWrapper GetSlot(int index) => new(_data?.slots[index]);

    /// <summary>Puts an item of the offer into a slot of the next run and marks it sold out.</summary>
    public void SelectItem(int slot, int itemIndex)
    {
        if (_data?.items[itemIndex] is not { } item)
            return;
        _data.slots[slot] = item;
        item.soldOut = true;
    }

    public void EmptySlot(int slot) => _data?.slots[slot] = null;

    public int GetRefreshCount() => _data?.refreshCount ?? 0;
}

public readonly struct StartItemDataWrapper(StartItemData? data)
{
    private readonly StartItemData? _data = data;

    public bool IsValid() => _data is { id: > 0 };

    public int GetIndex() => _data?.index ?? 0;

    public int GetId() => _data?.id ?? 0;

    public bool IsSoldOut() => _data?.soldOut ?? false;

    /// <summary>The table row of the item; empty when it is not sold any more.</summary>
    public RowStartItem GetRow() => DataBase.Current.Tables.FindStartItem(GetId());
}
