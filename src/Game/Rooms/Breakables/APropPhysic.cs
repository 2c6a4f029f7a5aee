using System.Numerics;
using Engine.Physics;

namespace Game.Rooms.Breakables;

/// <summary>Decoration that is kicked about by whoever walks into it. It tumbles, its shadow does not.</summary>
public sealed class APropPhysic : SceneObject
{
    public required Rigidbody rigidbody2D;
    public Transform? shadow;

    protected override void Init()
    {
        base.Init();
        rigidbody2D.Simulated = true;
    }

    protected override void OnAfterFrame(float frameTime)
    {
        if (shadow != null)
            shadow.Position = new Vector3(rigidbody2D.Transform.Position.X, rigidbody2D.Transform.Position.Y, 0);
    }
}
