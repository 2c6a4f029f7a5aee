using System.Text.Json;

namespace Zantor.Files;

/// <summary>
/// The pass phrase of table files and saves. The game, the content builder and the tests read it here, from an environment variable or else
/// from a file. Error messages may name these two but never the value.
/// </summary>
public static class PassPhrase
{
    public const string Variable = "KOVA_TABLE_PASS_PHRASE";
    public const string SettingFile = "content/settings/build.json";
    public const string SettingName = "tablePassPhrase";

    private static readonly Lazy<string> known =
        new(() => Find(AppContext.BaseDirectory), LazyThreadSafetyMode.PublicationOnly);

    public static string Get() => known.Value;

    /// <summary>Looks for the file in the folder and those above it: the program has it below its own folder, while tools run inside the project.</summary>
    public static string Find(string folder)
    {
        if (Environment.GetEnvironmentVariable(Variable) is { Length: > 0 } fromVariable)
            return fromVariable;

        for (var at = new DirectoryInfo(folder); at != null; at = at.Parent)
        {
            var file = Path.Combine(at.FullName, SettingFile);
            if (File.Exists(file))
                return Read(file);
        }
        throw new FileNotFoundException(
            $"No pass phrase for the tables: neither {SettingFile} nor the variable {Variable} is there", SettingFile);
    }

    private static string Read(string file)
    {
        using var settings = JsonDocument.Parse(File.ReadAllText(file));
        return settings.RootElement.TryGetProperty(SettingName, out var value) && value.GetString() is { Length: > 0 } phrase
            ? phrase
            : throw new InvalidDataException($"{file} has no '{SettingName}', and the variable {Variable} is not set");
    }
}
