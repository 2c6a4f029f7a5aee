using Game.Play;

namespace Game.Rooms.Items;

/// <summary>A place at which an item lies. What was taken does not come back in that stage.</summary>
public sealed class AItemSpawner : SceneObject, IRoomStartListener
{
    public int id;
    public int spawnId;

    public void OnRoomStart()
    {
        var records = DataBase.Current.GetDungeon().GetStage().GetItemSpawner();
        var record = records.FindSpawnItem(id);
        if (record.IsTaken())
            return;
        var row = ItemSpawnQueries.PickSpawn(GetFramework().GetTableStore(), spawnId);
        if (!record.IsValid())
            records.AddSpawnItem(id, row.Id);
        this.GetMode<DungeonMode>()?.SpawnItemAt(id, row.Id, row.Amount, GetPosition());
    }
}
