using System.Text.Json.Nodes;

namespace LogsProgram;

/// <param name="Id">the log's own number, by which a repetition is recognised</param>
/// <param name="From">the sender: the common log, the log of advertisements, or the stand-in for an outside service</param>
/// <param name="UserId">the player's id</param>
/// <param name="Code">the kind of log</param>
/// <param name="Name">such as "stage/enter"</param>
/// <param name="Fields">the content of the log</param>
/// <param name="Faults">descriptions of everything that is wrong with it</param>
public sealed record Arrival(string Id, string From, string UserId, string Code, string Name, JsonObject Fields, IReadOnlyList<string> Faults)
{
    /// <summary>When the game has made the log, which may be long before it arrives.</summary>
    public string Created { get; init; } = Fields["created"]?.ToString() ?? "";
}
