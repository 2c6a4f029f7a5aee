/*
 * Maps the elapsed part of a tween's time to the part of the way covered. Apply picks the formula;
 * decelerating quad, cubic and back curves come from Out, which mirrors an accelerating one by
 * calling Apply again. Back and elastic curves leave the range 0 to 1 on the way.
 */
namespace Engine.Tweens;

/// <summary>How a movement speeds up and slows down. Tweens without an ease use <see cref="Default"/>.</summary>
public enum Ease
{
    /// <summary>
    /// Has no arm of its own in Apply, so it falls to the last one, as OutQuad does.
    /// </summary>
    Default,
    Linear,
    OutSine,
    InOutSine,
    InQuad,
    OutQuad,
    InOutQuad,
    InCubic,
    OutCubic,
    InBack,
    OutBack,
    OutElastic,
    OutBounce,
}

public static class Easing
{
    /// <summary>
    /// Keeps InBack below 0 until time passes Overshoot / (Overshoot + 1), about 0.63.
    /// </summary>
    private const float Overshoot = 1.70158f;

    /// <summary>How much of the way is done after the given part of the time, both from 0 to 1.</summary>
    public static float Apply(this Ease ease, float time) => ease switch
    {
        Ease.Linear => time,
        Ease.OutSine => MathF.Sin(time * MathF.PI / 2),
        Ease.InOutSine => (1 - MathF.Cos(time * MathF.PI)) / 2,
        Ease.InQuad => time * time,
        Ease.InOutQuad => time < 0.5f ? 2 * time * time : 1 - (2 * (1 - time) * (1 - time)),
        Ease.InCubic => time * time * time,
        Ease.OutCubic => Out(Ease.InCubic, time),
        Ease.InBack => time * time * (((Overshoot + 1) * time) - Overshoot),
        Ease.OutBack => Out(Ease.InBack, time),
        Ease.OutElastic => time is 0 or 1 ? time
            : (MathF.Pow(2, -10 * time) * MathF.Sin(((time * 10) - 0.75f) * MathF.Tau / 3)) + 1,
        Ease.OutBounce => Bounce(time),
        _ => Out(Ease.InQuad, time),
    };

    /// <summary>
    /// With InQuad at 0.25 this gives 1 - 0.75 * 0.75 = 0.4375.
    /// </summary>
    private static float Out(Ease inward, float time) => 1 - inward.Apply(1 - time);

    private static float Bounce(float time)
    {
        const float Height = 7.5625f;
        const float Width = 2.75f;
        // Height is Width squared, so neighbouring arcs meet at 1: the second is 0.5 / Width from
        // its centre there, which gives 0.25 + 0.75.
        var (centre, floor) = time switch
        {
            < 1 / Width => (0f, 0f),
            < 2 / Width => (1.5f / Width, 0.75f),
            < 2.5f / Width => (2.25f / Width, 0.9375f),
            _ => (2.625f / Width, 0.984375f),
        };
        return (Height * (time - centre) * (time - centre)) + floor;
    }
}
