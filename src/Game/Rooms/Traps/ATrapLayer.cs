namespace Game.Rooms.Traps;

/// <summary>Hides a trap in the tower until the player has chosen enough vitality trials.</summary>
public sealed class ATrapLayer : SceneObject, IRoomSetupable
{
    public int trapLayer = 1;

    public Task RoomSetup()
    {
        if (DataBase.Current.GetDungeon().IsRoguelikeDungeon())
            Entity.SetActive(this.IsLayerOpen(TrialType.VIT, trapLayer));
        return Task.CompletedTask;
    }
}
