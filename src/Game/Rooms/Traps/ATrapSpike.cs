using Engine.Animation;
using Engine.Physics;
using Game.Fights.Characters;

namespace Game.Rooms.Traps;

/// <summary>A plate whose spikes come up when somebody steps near it.</summary>
public sealed class ATrapSpike : SceneObject, IRoomSetupable, IRoomClearListener, IRoomEndListener, IRoomFinishListener
{
    public bool unfinished;
    public required ATrigger trigger;   // raises the spikes when somebody comes in
    public required ATrigger points;    // hurts while the spikes are up
    public required Animator animator;
    public int damage = 500;

    protected override void Init()
    {
        damage = TrapDamage.Scale(this, damage);
        trigger.Entered += other => Raise(other, true);
        trigger.Exited += other => Raise(other, false);
        points.Entered += other => TrapTouch.Hit(this, other, damage);
    }

    public Task RoomSetup()
    {
        trigger.Entity.SetActive(true);
        return Task.CompletedTask;
    }

    public void OnRoomClear() => Stop();

    public void OnRoomEnd() => Stop();

    public void OnRoomFinish() => Stop();

    private void Raise(Collider other, bool isUp)
    {
        if (other.Entity.Get<ACharacter>() != null)
            animator.SetBool("Attack", isUp);
    }

    private void Stop()
    {
        if (unfinished)
            return;
        trigger.Entity.SetActive(false);
        animator.SetBool("Attack", false);
    }
}
