using System.Reflection;
using System.Text.Json;
using Game.Tables;

namespace UnusedProgram;

/// <summary>Finds columns of the tables in which all rows have the same value, and enumeration values that no row has.</summary>
internal sealed class TableUse(string folder)
{
    public IEnumerable<string> Find() => TableCatalogue.Files.GroupBy(file => file.RowType)
        .SelectMany(files => FindIn(files.Key, [.. files.SelectMany(file => ReadRows(file.Key))]));

    private static IEnumerable<string> FindIn(Type rowType, List<JsonElement> rows)
    {
        if (rows.Count < 2)
            yield break;   // tables with settings, and those that the build makes from maps
        foreach (var column in rowType.GetProperties(BindingFlags.DeclaredOnly | BindingFlags.Public | BindingFlags.Instance).Where(column => column.CanWrite))
        {
            // Empty fields are missing in the file.
            var said = rows.Select(row => row.TryGetProperty(column.Name, out var value) ? value.ToString() : "").ToHashSet();
            if (said.Count == 1)
                yield return $"{rowType.Name}.{column.Name} is always {(said.First() is { Length: > 0 } value ? value : "empty")}";
            else if (column.PropertyType.IsEnum && Enum.GetNames(column.PropertyType).Skip(1).Except(said).ToList() is { Count: > 0 } missing)
                yield return $"{rowType.Name}.{column.Name} is never {string.Join(", ", missing)}";
        }
    }

    private IEnumerable<JsonElement> ReadRows(string key)
    {
        var path = Path.Combine(folder, "tables", $"{Path.GetFileName(key)}.json");
        return File.Exists(path) ? JsonDocument.Parse(File.ReadAllText(path)).RootElement.EnumerateArray() : [];
    }
}
