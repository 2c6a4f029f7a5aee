/*
 * Finds and counts acquired items by id; an id without an entry gives a wrapper around null, whose
 * IsValid is false.
 */
namespace Game.Data.Lobby;

public sealed class CollectionBookDataWrapper(CollectionBookData data)
{
    private readonly CollectionBookData _data = data;

    public CollectionItemDataWrapper FindItem(int id) => new(_data.Items.Find(item => item.Id == id));

    /// <summary>
    /// A new id starts at 0, so its first registration leaves 1.
    /// </summary>
    public void Register(int id) => _data.Items.FindOrAdd(item => item.Id == id, () => CollectionItemData.Default(id)).Count++;
}

public sealed class CollectionItemDataWrapper(CollectionItemData? data)
{
    private readonly CollectionItemData? _data = data;

    public bool IsValid() => _data != null;
}
