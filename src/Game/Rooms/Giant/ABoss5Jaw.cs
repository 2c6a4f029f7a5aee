using System.Numerics;
using Engine.Tweens;

namespace Game.Rooms.Giant;

/// <summary>The giant's jaw, which drops before the fire comes.</summary>
public sealed class ABoss5Jaw : ABoss5Parts
{
    private const float Drop = 0.3f;
    private const float Seconds = 0.3f;

    private Vector3 restPosition;
    private Tween movement;

    protected override void Init() => restPosition = Transform.LocalPosition;

    protected override void OnDisabled() => movement.Kill();

    public void OpenJaw() => MoveTo(restPosition - new Vector3(0, Drop, 0));

    public void CloseJaw() => MoveTo(restPosition);

    private void MoveTo(Vector3 place)
    {
        movement.Kill();
        movement = Tween.LocalMove(Transform, place, Seconds);
    }
}
