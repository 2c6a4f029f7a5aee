using System.Text.Json;
using System.Text.Json.Nodes;
using Sdk.Delivery;

namespace Sdk.Logs;

/// <summary>A log of the older client, in the form that the collector reads.</summary>
/// <param name="GameCode">the game's number at the collector</param>
/// <param name="UserId">the player's id</param>
/// <param name="Code">one of <see cref="CommonLogCodes"/></param>
/// <param name="Message">the name of the log</param>
/// <param name="Vars">its fields, as JSON</param>
public sealed record BILogEntry(int GameCode, string UserId, string Code, string Message, string Vars)
{
    private const string Receipt = "receipt";

    public OrderedDictionary<string, object?> ToPayload() => new()
    {
        ["game_code"] = GameCode,
        ["user_id"] = UserId,
        ["code"] = Code,
        ["message"] = Message,
        ["vars"] = Vars,
    };

    /// <summary>Returns the log without the receipt, which proves a purchase and must not appear in the game's own log.</summary>
    internal BILogEntry WithoutReceipt()
    {
        try
        {
            if (JsonNode.Parse(Vars) is not JsonObject fields || !fields.ContainsKey(Receipt))
                return this;
            fields[Receipt] = "…";
            return this with { Vars = JsonText.Write(fields) };
        }
        catch (JsonException)
        {
            return this;   // the fields are not JSON but a text of the caller, so there is no receipt to remove
        }
    }
}
