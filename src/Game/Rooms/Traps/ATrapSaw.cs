using Engine.Animation;
using Engine.Drawing;
using Engine.Physics;
using Engine.Tweens;
using Game.Sound;

namespace Game.Rooms.Traps;

/// <summary>A trap that hurts at each touch, such as a saw or a cart.</summary>
public sealed class ATrapSaw : RoomTrap
{
    private const float FadeSec = 0.6f;
    private const float Spent = 0.35f;

    public Animator? animator;   // null for traps that do not move
    public ASound? runSound;

    protected override void OnTriggerEnter(Collider other) => Hurt(other);

    protected override void Stop()
    {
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
