using System.Numerics;

namespace Zantor.Numbers;

/// <summary>Where tables and game rules draw their random numbers from.</summary>
public interface IRandom
{
    /// <summary>A whole number from min to max, both possible.</summary>
    int Range(int min, int max);

    /// <summary>A number from min to max, both possible.</summary>
    float Range(float min, float max);

    bool Chance(float probability);

    /// <summary>So many of the items, each at most once. Every walk through the result picks anew.</summary>
    IEnumerable<T> Pick<T>(IEnumerable<T> sequence, int count);

    T OneOf<T>(IReadOnlyList<T> items) => items[Range(0, items.Count - 1)];

    /// <summary>Sorting by such keys shuffles a list.</summary>
    float RandomKey();

    /// <summary>Any place within 1 of the middle, each as likely as the others.</summary>
    Vector2 InsideUnitCircle()
    {
        var (sin, cos) = MathF.SinCos(Range(0, MathF.Tau));
        return new Vector2(cos, sin) * MathF.Sqrt(Range(0f, 1f));
    }
}
