using Engine.Animation;
using Engine.Physics;
using Game.Fights.Characters;

namespace Game.Rooms.Traps;

/// <summary>A plate whose spikes come up when somebody steps near it.</summary>
public sealed class ATrapSpike : RoomTrap
{
    public required ATrigger trigger;   // raises the spikes when somebody comes in
    public required ATrigger points;    // hurts while the spikes are up
    public required Animator animator;

    protected override void Init()
    {
        base.Init();
        trigger.Entered += other => Raise(other, true);
        trigger.Exited += other => Raise(other, false);
        points.Entered += Hurt;
    }

    protected override void Stop() => animator.SetBool("Attack", false);

    private void Raise(Collider other, bool isUp)
    {
        if (!IsHarmless && other.Entity.Get<ACharacter>() != null)
            animator.SetBool("Attack", isUp);
    }
}
