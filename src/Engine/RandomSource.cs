using System.Numerics;

namespace Engine;

/// <summary>The random numbers of the engine and the game. With a seed a run can be repeated.</summary>
public sealed class RandomSource(int? seed = null)
{
    private readonly Random random = seed is { } value ? new Random(value) : new Random();

    /// <summary>A whole number from min up to, but not including, max; min when there is none between.</summary>
    public int Range(int min, int max) => max <= min ? min : random.Next(min, max);

    /// <summary>A number from min to max, both included.</summary>
    public float Range(float min, float max) => (float)(min + (((double)max - min) * Unit()));

    /// <summary>A number from 0 to 1, both included.</summary>
    public double Unit() => random.NextInt64(0, 1L << 53) / (double)((1L << 53) - 1);

    public Vector2 InsideUnitCircle()
    {
        var (sin, cos) = Math.SinCos(Unit() * Math.Tau);
        var radius = Math.Sqrt(Unit());
        return new Vector2((float)(cos * radius), (float)(sin * radius));
    }
}
