namespace Game.Data.Store;

public readonly struct StoreFreeItemDataWrapper(StoreFreeItemData data)
{
    private readonly StoreFreeItemData _data = data;

    /// <summary>One series of free items. Its record is made when there is none yet.</summary>
    public FreeItemDataWrapper GetFreeItem(int id) =>
        new(_data.items.FindOrAdd(known => known.id == id, () => FreeItemData.Default(id)));
}
