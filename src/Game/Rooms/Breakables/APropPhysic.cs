using Engine.Physics;

namespace Game.Rooms.Breakables;

/// <summary>Decoration that is kicked away by whoever walks into it, and blocks nobody. It tumbles, but its shadow does not.</summary>
public sealed class APropPhysic : SceneObject
{
    private const float Kick = 3.5f;
    private const float Spin = 400;   // the fastest spin, in degrees a second

    public required Rigidbody rigidbody2D;
    public required ATrigger reach;
    public Transform? shadow;

    protected override void Init()
    {
        rigidbody2D.Simulated = true;
        reach.Entered += BeKicked;
    }

    protected override void OnAfterFrame(float frameTime) => shadow?.Position = rigidbody2D.Transform.Position.OnFloor();

    private void BeKicked(Collider by)
    {
        var away = (rigidbody2D.Transform.Position - by.Transform.Position).OnFloor().ToUnit();
        rigidbody2D.AddForce(away.Flat() * Kick, ForceMode.Impulse);
        rigidbody2D.AngularVelocity = this.GetRandom().Range(-Spin, Spin);
    }
}
