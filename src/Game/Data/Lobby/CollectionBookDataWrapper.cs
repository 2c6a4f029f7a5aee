namespace Game.Data.Lobby;

public sealed class CollectionBookDataWrapper(CollectionBookData data)
{
    private readonly CollectionBookData _data = data;

    public CollectionItemDataWrapper FindItem(int id) => new(_data.Items.Find(item => item.Id == id));

    public void Register(int id)
    {
        var item = _data.Items.Find(item => item.Id == id);
        if (item == null)
            _data.Items.Add(item = CollectionItemData.Default(id));
        item.Count++;
    }
}

public sealed class CollectionItemDataWrapper(CollectionItemData? data)
{
    private readonly CollectionItemData? _data = data;

    public bool IsValid() => _data != null;
}
