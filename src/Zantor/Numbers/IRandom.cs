using System.Numerics;

namespace Zantor.Numbers;

/// <summary>The random numbers for tables and game rules.</summary>
public interface IRandom
{
    /// <summary>A whole number from min to max, both included.</summary>
    int Range(int min, int max);

    /// <summary>A number from min to max, both included.</summary>
    float Range(float min, float max);

    bool Chance(float probability);

    /// <summary>Picks a number of items, each at most once. Every enumeration of the result picks anew.</summary>
    IEnumerable<T> Pick<T>(IEnumerable<T> sequence, int count);

    T OneOf<T>(IReadOnlyList<T> items) => items[Range(0, items.Count - 1)];

    /// <summary>A random sort key: sorting by such keys shuffles a list.</summary>
    float RandomKey();

    /// <summary>A random point at most 1 away from the origin, with all places equally likely.</summary>
    Vector2 InsideUnitCircle();
}
