using Game.Play;

namespace Game.Rooms.Goals;

public sealed class ARoomFinishTrigger : SceneObject, IRoomSetupable, IRoomClearListener
{
    public required ATrigger trigger;

    protected override void Init()
    {
        trigger.Entity.SetActive(false);
        trigger.Entered += _ => this.GetMode<DungeonMode>()?.FinishRoom();
    }

    public Task RoomSetup()
    {
        trigger.Entity.SetActive(false);
        return Task.CompletedTask;
    }

    public void OnRoomClear() => trigger.Entity.SetActive(true);
}
