using Engine.Animation;

namespace Game.Rooms.Doors;

/// <summary>A gate that opens while somebody stands before it, and stays open when the room is cleared.</summary>
public sealed class ABossDoor : SceneObject, IRoomClearListener
{
    public required ATrigger triggerDoor;
    public required Animator animator;

    protected override void Init()
    {
        triggerDoor.Entered += _ => animator.SetTrigger("Open");
        triggerDoor.Exited += _ => animator.SetTrigger("Close");
    }

    public void OnRoomClear()
    {
        animator.SetTrigger("Open");
        triggerDoor.Entity.SetActive(false);
    }
}
