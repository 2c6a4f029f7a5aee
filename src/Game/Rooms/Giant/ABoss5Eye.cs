using System.Numerics;

namespace Game.Rooms.Giant;

/// <summary>An eye of the giant that follows the hero.</summary>
public sealed class ABoss5Eye : ABoss5Parts
{
    private const float Reach = 0.03f;
    private const float Speed = 10;

    private Vector3 restPosition;
    private Transform? target;

    protected override void Init() => restPosition = Transform.LocalPosition;

    public void SetTarget(Transform seen) => target = seen;

    protected override void Tick(float deltaTime)
    {
        var look = target == null ? Vector3.Zero : (target.Position - Transform.Position).ToUnit() * Reach;
        Transform.LocalPosition = Vector3.Lerp(Transform.LocalPosition, restPosition + look, Math.Clamp(Speed * deltaTime, 0, 1));
    }
}
