/*
 * Spreads orders over worker processes and collects their runs. Play starts threads that run
 * Employ; each has its own process, takes orders from the shared queue, sends one as a line of
 * JSON and waits for one line back. Work is the other end of this exchange, inside the worker.
 * Both sides rely on exactly one line of answer for each order.
 */
using System.Collections.Concurrent;
using System.Diagnostics;
using System.Text.Json;

namespace MeasureProgram;

/// <summary>Plays many runs at the same time. A process can run only one game, so each core has a process of its own.</summary>
internal static class Crew
{
    public const string Worker = "worker";

    public static List<Run> Play(IEnumerable<Order> orders, int workers)
    {
        var (left, done) = (new ConcurrentQueue<Order>(orders), new ConcurrentBag<List<Run>>());
        var total = left.Count;
        var threads = Enumerable.Range(0, Math.Min(workers, total)).Select(_ => new Thread(() => Employ(left, done, total))).ToList();
        threads.ForEach(thread => thread.Start());
        threads.ForEach(thread => thread.Join());
        // Answers come in as workers finish, so they are sorted to make the result independent of
        // timing.
        return [.. done.SelectMany(runs => runs).OrderBy(run => run.Order.Dungeon).ThenBy(run => run.Order.Strength).ThenBy(run => run.Order.Seed)];
    }

    /// <summary>Reads orders and writes their results until there are no more.</summary>
    public static void Work()
    {
        var answers = Console.Out;
        // Other console output goes to the error stream, as it would be taken for an answer
        // otherwise.
        Console.SetOut(Console.Error);
        while (Console.In.ReadLine() is { } line)
        {
            var order = JsonSerializer.Deserialize<Order>(line)!;
            answers.WriteLine(JsonSerializer.Serialize(PlayAll(order)));
            answers.Flush();
        }
    }

    private static List<Run> PlayAll(Order order)
    {
        if (order.BossTries == 0)
            return [Play(order, order.IsNew ? new AutoPlayer.Experience() : null)];
        // With 3 tries the list has four runs: three that share this experience and a last one
        // without any.
        var experience = new AutoPlayer.Experience();
        return [.. Enumerable.Range(0, order.BossTries).Select(_ => Play(order, experience)), Play(order, null)];
    }

    private static Run Play(Order order, AutoPlayer.Experience? experience)
    {
        try
        {
            using var trial = new Trial(order, experience);
            return trial.Play();
        }
        catch (Exception error)
        {
            // The error travels back as a run, so the worker lives on and still sends its line.
            return new Run(order, 0, false, 0, 0, [], error.ToString());
        }
    }

    private static void Employ(ConcurrentQueue<Order> left, ConcurrentBag<List<Run>> done, int total)
    {
        using var worker = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, Worker) { RedirectStandardInput = true, RedirectStandardOutput = true })!;
        while (left.TryDequeue(out var order))
        {
            worker.StandardInput.WriteLine(JsonSerializer.Serialize(order));
            // Null means that the process has ended. Its order is recorded as failed and this
            // thread stops, leaving the queue to the others.
            var answer = worker.StandardOutput.ReadLine();
            done.Add(answer == null ? [new Run(order, 0, false, 0, 0, [], "the program has ended")] : JsonSerializer.Deserialize<List<Run>>(answer)!);
            if (!Console.IsErrorRedirected)
                Console.Error.Write($"\r{done.Count} of {total} ");
            if (answer == null)
                return;
        }
        // The end of the input ends the loop in Work; without it, WaitForExit would never return.
        worker.StandardInput.Close();
        worker.WaitForExit();
    }
}
