using System.Text.Json;

namespace Sdk.Logs;

public sealed class CommonLogEntry
{
    /// <summary>The player's id; empty when no player had signed in.</summary>
    public string? UserId { get; set; }

    public string? Code { get; init; }

    /// <summary>The name of the log, such as "stage/enter".</summary>
    public string? Message { get; init; }

    /// <summary>The fields of the log, as JSON.</summary>
    public string? Vars { get; init; }

    public OrderedDictionary<string, object?> ToPayload(int gameCode) => new()
    {
        ["game_code"] = gameCode,
        ["user_id"] = UserId ?? "",
        ["code"] = Code,
        ["message"] = Message,
        ["vars"] = Vars,
    };

    public static CommonLogEntry FromPayload(JsonElement map)
    {
        return new CommonLogEntry { UserId = Text("user_id"), Code = Text("code"), Message = Text("message"), Vars = Text("vars") };

        string? Text(string key) => map.TryGetProperty(key, out var value) && value.ValueKind != JsonValueKind.Null ? value.ToString() : null;
    }
}
