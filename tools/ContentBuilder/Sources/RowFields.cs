using System.Reflection;

namespace ContentBuilder.Sources;

/// <summary>The fields that rows in a table file may have: those of all row types that are read from the file.</summary>
internal sealed class RowFields
{
    private readonly Dictionary<string, Type> kinds = [];

    public RowFields(string key)
    {
        foreach (var field in TableCatalogue.Files.Where(file => file.Key == key).SelectMany(file => Of(file.RowType)))
            kinds[field.Name] = field.PropertyType;
    }

    public Type? KindOf(string name) => kinds.GetValueOrDefault(name);

    public string? FindSimilar(string name) =>
        kinds.Keys.FirstOrDefault(known => known.Equals(name, StringComparison.OrdinalIgnoreCase))
        ?? kinds.Keys.FirstOrDefault(known => known.StartsWith(name, StringComparison.OrdinalIgnoreCase) || name.StartsWith(known, StringComparison.OrdinalIgnoreCase));

    public static IEnumerable<PropertyInfo> Of(Type rowType) => rowType.GetProperties(BindingFlags.Public | BindingFlags.Instance);
}
