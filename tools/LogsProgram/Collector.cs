/*
 * Turns each request into an answer and stored arrivals. Receive chooses by path whether the body
 * is a signed token or plain JSON, and the Take methods build arrivals from it, with faults where
 * a form exists. They hand them to Add, which drops repetitions, extends the list and raises the
 * event. Receive holds one lock for all of this, so handlers of Arrived run inside it and should
 * be quick.
 */
using System.Text.Json;
using System.Text.Json.Nodes;

namespace LogsProgram;

/// <summary>Accepts logs like the maker's collector, and checks them. Tests can pass logs without a network.</summary>
/// <param name="key">the key with which the game signs its logs</param>
public sealed class Collector(string key)
{
    private readonly Lock inUse = new();
    private readonly HashSet<string> known = [];
    private readonly List<Arrival> arrivals = [];

    /// <summary>Raised once for each log, however often it is sent.</summary>
    public event Action<Arrival>? Arrived;

    public IReadOnlyList<Arrival> Arrivals => arrivals;

    /// <summary>The number of logs that were sent again. The game does so when it has not received an answer.</summary>
    public int Repetitions { get; private set; }

    public (int Status, string Text) Receive(string path, string body)
    {
        lock (inUse)
        {
            try
            {
                return path switch
                {
                    "/log/v1" or "/dev/log/v1" => Token.Open(body, key) is { } log ? TakeOne(log) : (401, "not signed with this key"),
                    "/log/v2" or "/dev/log/v2" => Token.Open(body, key) is { } logs ? TakeMany(logs) : (401, "not signed with this key"),
                    "/log/ad2" or "/dev/log/ad2" => Read(body) is JsonObject record ? TakeAdvertisement(record) : (400, "no JSON"),
                    "/services" => Read(body) is JsonArray calls ? TakeCalls(calls) : (400, "no JSON"),
                    _ => (404, "nobody collects here"),
                };
            }
            catch (Exception error) when (error is ArgumentException or InvalidOperationException)
            {
                return (400, error.Message);   // duplicate names and half characters in JSON are noticed only when they are read
            }
        }
    }

    /// <summary>
    /// A log with faults is still answered with 200; only the text tells the game that it failed.
    /// </summary>
    private (int, string) TakeOne(JsonObject log) => Take(log) ? (200, """{"result":"OK"}""") : (200, """{"result":"FAIL"}""");

    private (int, string) TakeMany(JsonObject payload)
    {
        var logs = payload["list"] as JsonArray ?? [];
        // Count calls Take, so this line also stores the logs. An entry that is no object is not
        // stored but counts as an error: a good log, a faulty one and a bare number give success 1
        // and error 2.
        var accepted = logs.Count(log => log is JsonObject fields && Take(fields));
        return (200, $$"""{"success":{{accepted}},"error":{{logs.Count - accepted}}}""");
    }

    /// <summary>
    /// The result depends on the faults alone, so a repetition gets the same answer as the first
    /// sending.
    /// </summary>
    private bool Take(JsonObject log)
    {
        var (user, code, name) = (Text(log, "user_id"), Text(log, "code"), Text(log, "message"));
        // The fields come as a text that contains JSON, so they are parsed separately. If that
        // fails, the log is kept with no fields and no id.
        var fields = Read(Text(log, "vars")) as JsonObject;
        var faults = fields == null ? ["its fields are no JSON"] : Forms.Check(code, name, fields);
        if (user.Length == 0)
            faults.Add("nobody has signed in");
        Add(new Arrival(fields == null ? "" : Text(fields, "lid"), "", user, code, name, fields ?? [], faults));
        return faults.Count == 0;
    }

    private (int, string) TakeAdvertisement(JsonObject record)
    {
        Add(new Arrival("", "ads", Text(record, "user_id"), "", Text(record, "evt"), record, Forms.CheckAdvertisement(record)));
        return (200, """{"result":"OK"}""");
    }

    private (int, string) TakeCalls(JsonArray calls)
    {
        foreach (var call in calls.OfType<JsonObject>())
        {
            // The copy has no parent, so the arrival does not hold on to the whole request.
            var values = call["values"]?.DeepClone() as JsonObject ?? [];
            // A call has its time beside its values, so Created is set here and not taken from the
            // fields.
            Add(new Arrival(Text(call, "id"), Text(call, "service"), Text(call, "user"), "", Text(call, "call"), values, []) { Created = Text(call, "created") });
        }
        return (200, """{"result":"OK"}""");
    }

    private void Add(Arrival arrival)
    {
        // Without an id nothing can be compared, so advertisements and logs with unreadable fields
        // are added each time they come.
        if (arrival.Id.Length > 0 && !known.Add(arrival.Id))
        {
            Repetitions++;
            return;
        }
        arrivals.Add(arrival);
        Arrived?.Invoke(arrival);
    }

    private static string Text(JsonObject fields, string name) => fields[name]?.ToString() ?? "";

    private static JsonNode? Read(string text)
    {
        try
        {
            return JsonNode.Parse(text);
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
