using System.Numerics;
using Engine.Drawing;
using Engine.Physics;
using Engine.Tweens;

namespace Game.Rooms.Breakables;

/// <summary>A piece of broken furniture that spins through the air and then lies on the floor.</summary>
public sealed class AFragmentRigidbody : SceneObject, IFragment
{
    private const float MostTorque = 5;
    private const float RestSec = 0.2f;

    public float life = 10;
    public float range = 1;
    public float power = 1;
    public required SpriteRenderer spriteRenderer;
    public required Rigidbody rigidbody2D;

    private double hideAt;
    private Tween flight;

    public void Burst(Vector3 landingOffset)
    {
        hideAt = Runtime.Current.Clock.GameTime + life;
        flight.Kill();
        var jump = FragmentJump.Begin(this, landingOffset, range, power);
        Stop();
        rigidbody2D.AddTorque(this.GetRandom().Range(-1f, 1f) * MostTorque, ForceMode.Impulse);
        spriteRenderer.Layer = SortingLayer.Effect;
        flight = Tween.Sequence().Append(jump).Interval(RestSec).OnCompleted(Land);
    }

    protected override void Tick(float deltaTime)
    {
        if (Runtime.Current.Clock.GameTime >= hideAt)
            Entity.SetActive(false);
    }

    protected override void Release()
    {
        flight.Kill();
        base.Release();
    }

    private void Land()
    {
        Stop();
        spriteRenderer.Layer = SortingLayer.OnGround;
    }

    private void Stop()
    {
        (rigidbody2D.Velocity, rigidbody2D.AngularVelocity) = (Vector2.Zero, 0);
        rigidbody2D.ClearForce();
        rigidbody2D.ClearTorque();
    }
}
