using System.Text.Json.Nodes;

namespace LogsProgram;

/// <summary>One log that has arrived.</summary>
/// <param name="Id">The log's own number, by which it is known again when it is sent twice.</param>
/// <param name="From">Who has sent it: the common log, the advertisements' log, or the stand-in of an outside service.</param>
/// <param name="UserId">The player.</param>
/// <param name="Code">The kind that the collector tells apart.</param>
/// <param name="Name">Such as "stage/enter".</param>
/// <param name="Fields">What it says.</param>
/// <param name="Faults">What is wrong with it, in plain words.</param>
public sealed record Arrival(string Id, string From, string UserId, string Code, string Name, JsonObject Fields, IReadOnlyList<string> Faults);
