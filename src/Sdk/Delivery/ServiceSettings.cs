using System.Text.Json;
using Engine;

namespace Sdk.Delivery;

/// <summary>
/// Addresses, keys and numbers under which outside services know the game. They stand in a file that is no part of the
/// sources, with a section for each service. Without the file no service is known, and nothing leaves the machine.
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

    // Developers name one for a single run, also of programs that otherwise send nothing.
    private static string? file = Environment.GetEnvironmentVariable("KOVA_SERVICES");

    /// <summary>Takes the first of these folders that has the file.</summary>
    public static void Choose(params string[] folders) =>
        file ??= folders.Select(folder => Path.Combine(folder, FileName)).FirstOrDefault(File.Exists);

    /// <summary>What the file says about a service; a new one when it says nothing.</summary>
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
            Log.Warning($"[ServiceSettings] '{section}' in {file} cannot be read, so that service stays off");   // the message could quote a key
            return new T();
        }
    }
}
