using System.Numerics;
using Engine.Animation;
using Engine.Drawing;

namespace Game.Rooms.Breakables;

/// <summary>A piece of broken furniture that is still animated where it lands, such as a flame.</summary>
public sealed class AFragmentAnimator : SceneObject, IFragment
{
    public float life = 10;
    public float range = 1;
    public float power = 1;   // the height of the piece's jump
    public required SpriteRenderer spriteRenderer;
    public required Animator animator;

    private double hideAt;

    public void Burst(Vector3 landingOffset)
    {
        hideAt = Runtime.Current.Clock.GameTime + life;
        animator.Enabled = false;
        FragmentJump.Begin(this, landingOffset, range, power).OnCompleted(Land);
    }

    protected override void Tick(float deltaTime)
    {
        if (Runtime.Current.Clock.GameTime >= hideAt)
            Entity.SetActive(false);
    }

    private void Land() => animator.Enabled = true;
}
