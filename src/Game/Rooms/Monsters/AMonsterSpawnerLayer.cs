namespace Game.Rooms.Monsters;

/// <summary>Keeps the spawner beside it out of the tower until the player has chosen enough luck trials.</summary>
public sealed class AMonsterSpawnerLayer : SceneObject
{
    public int spawnerLayer = 1;

    public bool IsLayerActive() => DataBase.Current.GetDungeon().IsLayerOpen(TrialType.LUC, spawnerLayer);
}
