namespace Game.Data.Runs;

/// <summary>The items that spawners of this stage have placed.</summary>
public sealed class ItemSpawnerData
{
    public List<SpawnItemData> spawnItemDatas = [];

    public static ItemSpawnerData Default() => new();
}

public sealed class SpawnItemData
{
    public int posX;
    public int posY;
    public int id;
    public int itemId;   // the item that lies here; 0 once the player has taken it
}
