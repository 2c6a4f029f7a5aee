using Engine.Tweens;

namespace Engine.Animation;

/// <summary>A value over the length of a clip; the time goes from 0 to 1.</summary>
public delegate float Curve(float time);

public static class Curves
{
    /// <summary>Swings evenly to both sides of a value. A phase of 0.25 starts a quarter of the clip later.</summary>
    public static Curve Wave(float amplitude, float phase = 0, float waves = 1, float around = 0) =>
        time => around + (amplitude * MathF.Sin(((time * waves) - phase) * MathF.Tau));

    /// <summary>Only the upper halves of a wave, for steps and hops.</summary>
    public static Curve Steps(float amplitude, float phase = 0, float waves = 1) =>
        time => amplitude * MathF.Max(0, MathF.Sin(((time * waves) - phase) * MathF.Tau));

    public static Curve Still(float value) => _ => value;

    public static Curve Line(float from, float to, Ease ease = Ease.Linear) =>
        time => from + ((to - from) * ease.Apply(time));

    /// <summary>Goes through the points, each with its time from 0 to 1.</summary>
    public static Curve Points(params (float Time, float Value)[] points) => Points(Ease.InOutSine, points);

    public static Curve Points(Ease ease, params (float Time, float Value)[] points) => time =>
    {
        if (time <= points[0].Time)
            return points[0].Value;
        for (var i = 1; i < points.Length; i++)
        {
            var (before, after) = (points[i - 1], points[i]);
            if (time < after.Time)
                return before.Value + ((after.Value - before.Value) * ease.Apply((time - before.Time) / (after.Time - before.Time)));
        }
        return points[^1].Value;
    };
}
