namespace Game.Data.Runs;

/// <summary>
/// Remembers what the item spawners of a room have placed, which things were broken and what loot lies there, so that nothing appears twice
/// or gets lost. Empty when the run is over.
/// </summary>
public readonly struct ItemSpawnerDataWrapper(ItemSpawnerData? data, int posX, int posY)
{
    private const int FirstLoose = 1_000_000;   // loot that lies about gets numbers from here on, above those of all spawners

    private readonly List<SpawnItemData>? _items = data?.spawnItemDatas;
    private readonly int _posX = posX;
    private readonly int _posY = posY;

    /// <summary>Remembers the item of a spawner that has placed none yet.</summary>
    public void AddSpawnItem(int id, int itemId)
    {
        if (!FindSpawnItem(id).IsValid())
            _items?.Add(new SpawnItemData { posX = _posX, posY = _posY, id = id, itemId = itemId });
    }

    /// <summary>Marks a breakable thing of the room's map as emptied; false when it was broken before and holds nothing more.</summary>
    public bool TryEmpty(int thing)
    {
        if (_items == null || FindSpawnItem(-thing).IsValid())   // breakable things are noted under negative numbers, as the spawners use the positive ones
            return false;
        AddSpawnItem(-thing, SpawnItemDataWrapper.Taken);
        return true;
    }

    /// <summary>Remembers loot that lies in the room until the hero takes it, and returns its number.</summary>
    public int AddLoose(int itemId)
    {
        var id = FirstLoose + (_items?.Count(item => item.id >= FirstLoose) ?? 0);
        AddSpawnItem(id, itemId);
        return id;
    }

    /// <summary>Prepares another try at the stage: what its map places appears again, and other loot still lies where it lay.</summary>
    public void Refill() => _items?.RemoveAll(item => item.id < FirstLoose);

    public List<(int Id, int ItemId)> FindLoose()
    {
        var found = new List<(int, int)>();
        foreach (var item in _items ?? [])
        {
            if (item.posX == _posX && item.posY == _posY && item.id >= FirstLoose && item.itemId != SpawnItemDataWrapper.Taken)
                found.Add((item.id, item.itemId));
        }
        return found;
    }

    public SpawnItemDataWrapper FindSpawnItem(int id)
    {
        foreach (var item in _items ?? [])
        {
            if (item.posX == _posX && item.posY == _posY && item.id == id)
                return new SpawnItemDataWrapper(item);
        }
        return default;
    }
}

/// <summary>What one spawner has placed; empty while it has placed nothing.</summary>
public readonly struct SpawnItemDataWrapper(SpawnItemData? data)
{
    public const int Taken = 0;

    private readonly SpawnItemData? _data = data;

    public bool IsValid() => _data != null;

    public bool IsTaken() => _data is { itemId: Taken };

    public void ClearItem() => _data?.itemId = Taken;
}
