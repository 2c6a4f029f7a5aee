/*
 * Connects key, collector, printer and server, waits for Ctrl+C and prints a summary. The exit
 * code is 0 if no log had faults, 1 if one had, and 2 if an error with a file, JSON or the
 * listener ended the program.
 */
using System.Globalization;
using System.Net;
using System.Text.Json;
using LogsProgram;

// Receives the logs of games on this machine and shows them. README.md describes the options.
var port = int.Parse(Option("--port") ?? "8610", CultureInfo.InvariantCulture);
var file = Option("--settings") ?? Settings.UsualFile;
try
{
    var collector = new Collector(Settings.FindKey(file, port));
    var printer = new Printer(Console.Out, hasColours: !Console.IsOutputRedirected, showsAll: args.Contains("--all"));
    var only = Option("--only") ?? "";
    // Attached before the server starts, so that no log arrives unseen. Logs hidden by --only
    // still count in the summary.
    collector.Arrived += arrival =>
    {
        if (arrival.Name.Contains(only, StringComparison.OrdinalIgnoreCase) || arrival.From.Contains(only, StringComparison.OrdinalIgnoreCase))
            printer.Write(arrival);
    };
    using var server = new CollectorServer(collector, port) { Files = Option("--files") };
    // With --trouble 3, requests 3, 6, 9 and so on get a random fault; the 1 added skips None.
    if (Option("--trouble") is { } every)
        server.Troubles = number => number % int.Parse(every, CultureInfo.InvariantCulture) != 0 ? Trouble.None : (Trouble)(1 + Random.Shared.Next(4));
    Console.WriteLine($"Collecting at http://localhost:{port}; Ctrl+C ends it");
    var end = new TaskCompletionSource();
    Console.CancelKeyPress += (_, press) =>
    {
        // Otherwise the process would end at once, without summary or exit code.
        press.Cancel = true;
        end.TrySetResult();
    };
    await end.Task;
    var faulty = collector.Arrivals.Count(arrival => arrival.Faults.Count > 0);
    Console.WriteLine($"{collector.Arrivals.Count} logs, {faulty} of them with faults; {collector.Repetitions} came again");
    return faulty > 0 ? 1 : 0;
}
catch (Exception error) when (error is IOException or JsonException or HttpListenerException)
{
    Console.Error.WriteLine(error.Message);
    return 2;
}

string? Option(string name) => Array.IndexOf(args, name) is >= 0 and var at && at + 1 < args.Length ? args[at + 1] : null;
