namespace Game.Data.Store;

public readonly struct StoreFreeItemDataWrapper(StoreFreeItemData data)
{
    private readonly StoreFreeItemData _data = data;

    /// <summary>One series of free items. Its record is made when there is none yet.</summary>
    public FreeItemDataWrapper GetFreeItem(int id)
    {
        var item = _data.items.Find(known => known.id == id);
        if (item == null)
            _data.items.Add(item = FreeItemData.Default(id));
        return new FreeItemDataWrapper(item);
    }
}
