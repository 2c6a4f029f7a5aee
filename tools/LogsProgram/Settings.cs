using System.Security.Cryptography;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace LogsProgram;

/// <summary>The game's settings for outside services on this machine. They contain this collector's address and the key.</summary>
internal static class Settings
{
    private const int KeyLetters = 63;

    public static string UsualFile => Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "Kova", "services.json");

    /// <summary>Returns the key in the file. Without a file, writes one that sends all logs to this port.</summary>
    public static string FindKey(string file, int port)
    {
        if (!File.Exists(file))
            Write(file, $"http://localhost:{port}");
        return JsonNode.Parse(File.ReadAllText(file))?["logs"]?["signingKey"]?.ToString()
            ?? throw new JsonException($"{file} has no \"signingKey\" in its section \"logs\"");
    }

    private static void Write(string file, string host)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        File.WriteAllText(file, new JsonObject
        {
            ["logs"] = new JsonObject
            {
                ["liveCollector"] = host,
                ["developmentCollector"] = host,
                ["developmentGateway"] = host,
                ["signingKey"] = RandomNumberGenerator.GetString("ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789", KeyLetters),
                ["gameCode"] = 1,
                ["developmentGameCode"] = 1,
            },
            ["services"] = new JsonObject { ["list"] = host },
            ["remote"] = new JsonObject { ["address"] = host },
        }.ToJsonString(new JsonSerializerOptions { WriteIndented = true }));
        Console.WriteLine($"The game sends its logs here from its next start on: {file}");
    }
}
