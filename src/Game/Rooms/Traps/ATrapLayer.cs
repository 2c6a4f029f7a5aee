namespace Game.Rooms.Traps;

/// <summary>Hides a trap in the tower until the player has chosen enough vitality trials.</summary>
public sealed class ATrapLayer : SceneObject, IRoomSetupable
{
    public int trapLayer = 1;

    public Task RoomSetup()
    {
        Entity.SetActive(DataBase.Current.GetDungeon().IsLayerOpen(TrialType.VIT, trapLayer));
        return Task.CompletedTask;
    }
}
