using Engine.Animation;
using Game.Fights.Characters.Heroes;
using Game.Rooms.Guides;

namespace Game.Rooms.Doors;

/// <summary>A gate through which the player chooses how to play the stage. It opens when the hero comes near.</summary>
public abstract class AEntrance : SceneObject, IRoomSetupable, IWayOut
{
    public required ATrigger triggerDoor;
    public required ATrigger triggerSelect;
    public required Animator animator;

    public virtual bool IsWayOut => true;

    public virtual string Sign => "icon/door";

    public Task RoomSetup()
    {
        triggerDoor.Entered += other =>
        {
            if (other.Entity.Get<APlayer>() != null)
                animator.SetTrigger("Open");
        };
        triggerSelect.Entered += _ => OnSelect();
        ShowInfo();
        return Task.CompletedTask;
    }

    protected abstract void ShowInfo();

    protected abstract void OnSelect();
}
