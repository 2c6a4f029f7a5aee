namespace Game.Rooms.Monsters;

/// <summary>Monsters that appear together.</summary>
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
