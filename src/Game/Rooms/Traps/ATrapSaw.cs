using Engine.Animation;
using Engine.Drawing;
using Engine.Physics;
using Engine.Tweens;
using Game.Sound;

namespace Game.Rooms.Traps;

/// <summary>A trap that hurts at each touch, such as a saw or a cart.</summary>
public sealed class ATrapSaw : SceneObject, IRoomClearListener, IRoomEndListener, IRoomFinishListener
{
    private const float FadeSec = 0.6f;
    private const float Spent = 0.35f;

    public required Collider collider;
    public bool unfinished;      // goes on when the room is cleared
    public Animator? animator;   // null for traps that do not move
    public ASound? runSound;
    public int damage = 500;

    protected override void Init() => damage = TrapDamage.Scale(this, damage);

    protected override void OnTriggerEnter(Collider other) => TrapTouch.Hit(this, other, damage);

    public void OnRoomClear() => Stop();

    public void OnRoomEnd() => Stop();

    public void OnRoomFinish() => Stop();

    private void Stop()
    {
        if (unfinished)
            return;
        collider.Enabled = false;
        if (!Entity.ActiveInHierarchy)
            return;
        animator?.SetBool("Stop", true);
        runSound?.PlayUiSound(false);
        if (animator == null)
            Fade();
    }

    // Traps that lie on the floor fade, to show that they are harmless now. Upright ones, such as carts, only stop.
    private void Fade()
    {
        if (Entity.GetInChildren<SpriteRenderer>(includeInactive: true) is { Layer: SortingLayer.OnGround } look)
            Tween.Value(() => look.Alpha, alpha => look.Alpha = alpha, MathF.Min(Spent, look.Alpha), FadeSec);
    }
}
