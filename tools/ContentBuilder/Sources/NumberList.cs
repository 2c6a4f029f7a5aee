using System.Globalization;
using Engine.Maps;

namespace ContentBuilder.Sources;

/// <summary>A list of numbers and ranges such as "1-6,31".</summary>
internal static class NumberList
{
    /// <summary>Reads the list from a property; empty when the property is missing.</summary>
    public static IReadOnlyList<int> Read(MapProperties properties, string name)
    {
        var numbers = new List<int>();
        foreach (var part in properties.Text(name).Split(',', StringSplitOptions.RemoveEmptyEntries))
        {
            var ends = part.Split('-');
            if (!int.TryParse(ends[0], CultureInfo.InvariantCulture, out var first) || !int.TryParse(ends[^1], CultureInfo.InvariantCulture, out var last) || last < first)
                throw properties.Fault(name, $"'{part}' is neither a number nor a range");
            numbers.AddRange(Enumerable.Range(first, last - first + 1));
        }
        return numbers;
    }
}
