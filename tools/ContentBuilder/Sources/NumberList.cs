using System.Globalization;

namespace ContentBuilder.Sources;

/// <summary>Numbers and ranges, as in "1-6,31".</summary>
internal static class NumberList
{
    public static IEnumerable<int> Read(string text) => text.Split(',').SelectMany(part =>
    {
        var ends = part.Split('-');
        var first = int.Parse(ends[0], CultureInfo.InvariantCulture);
        return Enumerable.Range(first, int.Parse(ends[^1], CultureInfo.InvariantCulture) - first + 1);
    });
}
