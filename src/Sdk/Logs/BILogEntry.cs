using System.Text.Json;
using System.Text.Json.Nodes;
using Sdk.Delivery;

namespace Sdk.Logs;

/// <summary>A log of the older client, as the collector reads it.</summary>
/// <param name="GameCode">The game's number at the collector.</param>
/// <param name="UserId">The player.</param>
/// <param name="Code">One of <see cref="CommonLogCodes"/>.</param>
/// <param name="Message">The log's name.</param>
/// <param name="Vars">Its fields, as JSON.</param>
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

    /// <summary>The same without the receipt, which proves a purchase and belongs in no log of the game.</summary>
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
            return this;   // the words of whoever sent it
        }
    }
}
