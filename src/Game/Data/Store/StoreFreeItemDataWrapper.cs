namespace Game.Data.Store;

/// <summary>Hands out the ladders of free items.</summary>
public readonly struct StoreFreeItemDataWrapper(StoreFreeItemData data)
{
    private readonly StoreFreeItemData _data = data;

    /// <summary>One ladder of free items. Its record is made when the ladder was never looked at.</summary>
    public FreeItemDataWrapper GetFreeItem(int id)
    {
        var item = _data.items.Find(known => known.id == id);
        if (item == null)
            _data.items.Add(item = FreeItemData.Default(id));
        return new FreeItemDataWrapper(item);
    }
}
