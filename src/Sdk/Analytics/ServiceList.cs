/*
 * Queues reports as JSON texts and posts them in batches, keeping unsent ones on disk for the next
 * run. Add queues a report and starts Send if it isn't running; Send then works until the queue is
 * empty. Reports left from an earlier run are read in the constructor, and wait there until the
 * first Add.
 */
using System.Globalization;
using Engine;
using Sdk.Delivery;

namespace Sdk.Analytics;

/// <summary>Sends the reports that outside services would get to the list of <c>tools/logs</c>. Without an address they are dropped.</summary>
internal sealed class ServiceList
{
    private const int Most = 1000;
    private const int BatchSize = 100;
    private const double SecondsBetween = 1;
    private const double LongestWait = 300;

    private readonly string address = AnalyticsSettings.Instance.list.TrimEnd('/');
    private readonly DiskQueue<string> calls;
    private bool isSending;

    public ServiceList()
    {
        var folder = Runtime.Current.Options.DataFolder?.Cache;
        var file = folder == null || address.Length == 0 ? "" : Path.Combine(folder, "services_queue.jsonl");
        calls = new DiskQueue<string>(Most, file, call => call);
        // Skips lines that can't be read as a JSON object, because one broken line would spoil the
        // whole array that Send builds.
        foreach (var left in DiskQueue<string>.ReadLines(file).Where(line => JsonText.ReadObject(line) != null))
            calls.Add(left);
        Runtime.Current.Application.Ended += calls.Save;   // a background write may not come to its end any more
    }

    public void Add(string service, string userId, string call, IReadOnlyList<(string Key, object? Value)> values)
    {
        if (address.Length == 0)
            return;
        // The keys in values must differ, because the dictionary throws on a duplicate. The id is
        // written once, so a repeated post carries the same one.
        calls.Add(JsonText.Write(new OrderedDictionary<string, object?>
        {
            ["id"] = Guid.NewGuid().ToString("N"),
            ["service"] = service,
            ["user"] = userId,
            ["call"] = call,
            ["created"] = Runtime.Current.Clock.UtcNow.ToString("yyyy-MM-dd HH:mm:ss+00", CultureInfo.InvariantCulture),
            ["values"] = new OrderedDictionary<string, object?>(values.Select(value => KeyValuePair.Create(value.Key, value.Value))),
        }));
        if (Runtime.Current.Application.IsQuitting)
            calls.Save();
        else
            calls.SaveInBackground();
        if (!isSending)
            Send().Forget();
    }

    // Sends the waiting reports in batches until none is left.
    private async Task Send()
    {
        // Set before the first await, so that the next Add doesn't start a second loop.
        isSending = true;
        for (var wait = SecondsBetween; calls.Entries.Count > 0; calls.SaveInBackground())
        {
            await Wait.RealSeconds(wait);
            var batch = calls.Entries.Take(BatchSize).ToArray();
            var reply = await WebPost.Current.Send($"{address}/services", "application/json", () => $"[{string.Join(',', batch)}]");
            // Repeated failures wait 2, 4, 8 and so on up to 256 seconds, then 300 each time. Any
            // other reply resets the wait to 1.
            wait = reply.IsWorthRetrying ? Math.Min(LongestWait, wait * 2) : SecondsBetween;
            // A batch stays queued until its reply is final, so quitting in between doesn't lose
            // it.
            if (!reply.IsWorthRetrying)
                calls.Remove(batch);
        }
        isSending = false;
    }
}
