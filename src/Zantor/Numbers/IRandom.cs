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

    /// <summary>Sorting by such keys shuffles a list.</summary>
    float RandomKey();
}
