using Game.Play;

namespace Game.Rooms.Items;

/// <summary>A place at which an item lies. What was taken does not come back in that stage.</summary>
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

    /// <summary>Whoever left it there and closed the game comes back to a room that does not start again.</summary>
    public void OnRoomClear()
    {
        if (!isPlaced && Records.FindSpawnItem(id).IsValid())
            OnRoomStart();
    }
}
