namespace Game.Rooms.Monsters;

public sealed class AMonsterSpawnerGroup : SceneObject
{
    private List<AMonsterSpawner> spawners = [];

    protected override void Init()
    {
        spawners = Entity.GetAllInChildren<AMonsterSpawner>(includeInactive: true);
        foreach (var spawner in spawners)
            spawner.IsGrouped = true;
    }

    public void Spawn()
    {
        foreach (var spawner in spawners)
        {
            spawner.IsGrouped = false;
            spawner.Spawn();
        }
    }
}
