using System.Text.Json;
using Engine;

namespace Sdk.Delivery;

/// <summary>
/// Addresses, keys and numbers for outside services. They are in a file outside the source code, with a section for each service. Without
/// that file no data leaves the machine.
/// </summary>
public static class ServiceSettings
{
    public const string FileName = "services.json";

    private static readonly JsonSerializerOptions format = new()
    {
        PropertyNameCaseInsensitive = true,
        IncludeFields = true,
        RespectNullableAnnotations = true,
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
    };

    // Developers can set a file for a single run, even for programs that otherwise send nothing.
    private static string? file = Environment.GetEnvironmentVariable("KOVA_SERVICES");

    /// <summary>Uses the file in the first of these folders that has one.</summary>
    public static void Choose(params string[] folders) =>
        file ??= folders.Select(folder => Path.Combine(folder, FileName)).FirstOrDefault(File.Exists);

    /// <summary>The settings in the section of a service; default values when there is none.</summary>
    public static T Read<T>(string section)
        where T : new()
    {
        if (file == null)
            return new T();
        try
        {
            using var all = JsonDocument.Parse(File.ReadAllText(file), new JsonDocumentOptions { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true });
            return all.RootElement.TryGetProperty(section, out var own) ? own.Deserialize<T>(format) ?? new T() : new T();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or JsonException or InvalidOperationException)
        {
            // The message leaves out the details of the error, because they could contain a key.
            Log.Warning($"[ServiceSettings] '{section}' in {file} cannot be read, so that service stays off");
            return new T();
        }
    }
}
