namespace Game.Data.Store;

/// <summary>Reads and changes purchases, offers and passes.</summary>
public readonly struct StoreDataWrapper(StoreData data)
{
    private readonly StoreData _data = data;
}
