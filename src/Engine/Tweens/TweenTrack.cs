using System.Numerics;

namespace Engine.Tweens;

internal enum TweenShape
{
    Straight,
    Jump,
    Punch,
    Shake,
    FadingShake,
}

/// <summary>The movement of one value within a <see cref="TweenRun"/>. A track without a setter only calls a callback.</summary>
internal struct TweenTrack
{
    public object? Target;
    public Func<object, Vector3>? Get;
    public Action<object, Vector3>? Set;
    public Action? Call;
    public float Start;
    public float Seconds;
    public Ease Ease;
    public TweenShape Shape;
    public Vector3 To;
    public Vector3 Amount;
    public int Vibrations;
    public float Elasticity;

    private Vector3 from;
    private bool hasBegun;
    private bool hasEnded;

    public readonly bool IsOrphaned => Target is Transform { IsDestroyed: true };

    private readonly bool SwingsBack => Shape is TweenShape.Punch or TweenShape.Shake or TweenShape.FadingShake;

    /// <summary>If this track is a punch or shake of the given value, ends it and returns the value at rest; otherwise returns null.</summary>
    public Vector3? EndSwing(object target, Action<object, Vector3> set)
    {
        if (!hasBegun || hasEnded || !SwingsBack || Target != target || Set != set)
            return null;
        hasEnded = true;
        return from;
    }

    /// <summary>Sets the value back to where it is at rest, when a punch or shake ends early.</summary>
    public readonly void Rest()
    {
        if (hasBegun && !hasEnded && SwingsBack && !IsOrphaned)
            Set!(Target!, from);
    }

    public void Play(float time)
    {
        if (hasEnded || time < Start)
            return;
        if (!hasBegun)
        {
            hasBegun = true;
            from = Get?.Invoke(Target!) ?? Vector3.Zero;
            if (SwingsBack)
                from = Runtime.Current.Tweens.EndSwing(Target!, Set!) ?? from;
        }
        var progress = Seconds <= 0 ? 1 : Math.Min(1, (time - Start) / Seconds);
        hasEnded = progress >= 1;
        Set?.Invoke(Target!, At(progress));
        if (hasEnded)
            Call?.Invoke();
    }

    private readonly Vector3 At(float progress)
    {
        var rest = 1 - progress;
        switch (Shape)
        {
            case TweenShape.Jump:
                var phase = progress * Vibrations % 1;
                return Vector3.Lerp(from, To, progress >= 1 ? 1 : Ease.Apply(progress)) + (Amount * (4 * phase * (1 - phase)));
            case TweenShape.Punch:
                var swing = MathF.Sin(progress * Vibrations * MathF.PI);
                return from + (Amount * (rest * rest * (swing < 0 ? swing * Elasticity : swing)));
            case TweenShape.Shake or TweenShape.FadingShake:
                if (progress >= 1)
                    return from;
                var step = (int)(progress * Vibrations);
                var angle = step * 2.4f;   // the golden angle, so that each jolt points in quite another direction than the last
                var way = MathF.Sin((progress * Vibrations - step) * MathF.PI);
                var strength = Shape == TweenShape.FadingShake ? way * rest : way;
                return from + new Vector3(Amount.X * MathF.Cos(angle), Amount.Y * MathF.Sin(angle), 0) * strength;
            default:
                return progress >= 1 ? To : Vector3.Lerp(from, To, Ease.Apply(progress));
        }
    }
}
