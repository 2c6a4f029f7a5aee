using Game.Play;

namespace Game.Rooms.Items;

/// <summary>A place with an item. A taken item does not come back in the same stage.</summary>
public sealed class AItemSpawner : SceneObject, IRoomStartListener, IRoomClearListener
{
    public int id;
    public int spawnId;

    private bool isPlaced;

    private static ItemSpawnerDataWrapper Records => DataBase.Current.GetDungeon().GetStage().GetItemSpawner();

    public void OnRoomStart()
    {
        var (records, record) = (Records, Records.FindSpawnItem(id));
        if (record.IsTaken())
            return;
        isPlaced = true;
        var row = ItemSpawnQueries.PickSpawn(this.GetTableStore(), spawnId);
        if (!record.IsValid())
            records.AddSpawnItem(id, row.Id);
        this.GetMode<DungeonMode>()?.SpawnItemAt(id, row.Id, row.Amount, GetPosition());
    }

    /// <summary>
    /// If the game was closed before the item was taken, the room is already cleared when the run goes on, and the start event never
    /// comes.
    /// </summary>
    public void OnRoomClear()
    {
        if (!isPlaced && Records.FindSpawnItem(id).IsValid())
            OnRoomStart();
    }
}
