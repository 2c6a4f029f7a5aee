namespace Game.Rooms.Monsters;

/// <summary>Keeps a spawner in the tower switched off until the player has chosen enough luck trials.</summary>
public sealed class AMonsterSpawnerLayer : SceneObject
{
    public int spawnerLayer = 1;

    public bool IsLayerActive() => DataBase.Current.GetDungeon().IsLayerOpen(TrialType.LUC, spawnerLayer);
}
