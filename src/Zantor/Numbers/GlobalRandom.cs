using System.Numerics;

namespace Zantor.Numbers;

/// <summary>Uses the random numbers of the engine, which the whole process shares.</summary>
public sealed class GlobalRandom : IRandom
{
    public int Range(int min, int max) => Source.Range(min, max + 1);

    public float Range(float min, float max) => Source.Range(min, max);

    public bool Chance(float probability) => Range(0f, 1f) < MathUtil.Clamp(probability, 0f, 1f);

    public IEnumerable<T> Pick<T>(IEnumerable<T> sequence, int count) =>
        sequence.OrderBy(_ => RandomKey()).Take(count);

    public float RandomKey() => Source.Range(float.MinValue, float.MaxValue);

    public Vector2 InsideUnitCircle() => Source.InsideUnitCircle();

    private static RandomSource Source => Runtime.Current.Random;
}
