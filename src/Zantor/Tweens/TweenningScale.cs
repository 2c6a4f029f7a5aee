using System.Numerics;
using Engine.Tweens;

namespace Zantor.Tweens;

public sealed class TweenningScale : Tweenning
{
    public float start = 1;
    public float end = 2;
    public float wait;   // seconds before the movement begins
    public float duration = 1;
    public Ease ease;

    private Vector3 savedScale = Vector3.One;

    protected override void Build(Tween sequence)
    {
        savedScale = Transform.LocalScale;
        Transform.LocalScale = new Vector3(start);
        sequence.Delay(wait).Append(Tween.Scale(Transform, end, duration).Ease(ease));
    }

    protected override void Restore(Tween sequence) => Transform.LocalScale = savedScale;
}
