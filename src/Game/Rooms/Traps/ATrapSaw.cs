using Engine.Animation;
using Engine.Physics;
using Game.Sound;

namespace Game.Rooms.Traps;

/// <summary>Hurts whoever touches it, each time anew: saws, carts, lava.</summary>
public sealed class ATrapSaw : SceneObject, IRoomClearListener, IRoomEndListener, IRoomFinishListener
{
    public bool unfinished;      // goes on when the room is cleared
    public Animator? animator;   // what merely lies there, such as lava, has none
    public ASound? runSound;
    public int damage = 500;

    protected override void Init()
    {
        base.Init();
        damage = TrapDamage.Scale(this, damage);
    }

    protected override void OnTriggerEnter(Collider other) => TrapTouch.Hit(this, other, damage);

    public void OnRoomClear() => Stop();

    public void OnRoomEnd() => Stop();

    public void OnRoomFinish() => Stop();

    private void Stop()
    {
        if (unfinished || !Entity.ActiveInHierarchy)
            return;
        animator?.SetBool("Stop", true);
        runSound?.PlayUiSound(false);
    }
}
