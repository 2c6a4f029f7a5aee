#pragma warning disable RS0030 // a tool: it prints to the terminal
using Engine;
using Engine.Display;

namespace Battle;

internal static class Program
{
    private const int Rounds = 3;

    private static int Main(string[] arguments)
    {
        Log.Written += entry => Console.Error.WriteLine(entry.StackTrace ?? entry.Message);
        switch (arguments)
        {
            case ["logic"]:
                PrintFrames(PlayOnEngine());
                return 0;
            case ["draw"]:
                PrintFrames(ShowOnEngine());
                return 0;
            case ["draw", "plain"]:
                PrintFrames(ShowPlain());
                return 0;
            case []:
                Compare();
                return 0;
            case ["ten"]:
                CompareTen();
                return 0;
            default:
                Console.Error.WriteLine("Battle [logic | draw | draw plain | ten]");
                return 2;
        }
    }

    private static Measurement PlayOnEngine()
    {
        using var runtime = new Runtime();
        return Measurement.Of(new EngineBattle(runtime));
    }

    private static Measurement ShowOnEngine()
    {
        using var runtime = new Runtime(new RuntimeOptions { IsWindowed = true, ContentFolder = Path.Combine(AppContext.BaseDirectory, "content") });
        using var window = new Window(
            runtime, new WindowOptions { Width = 1280, Height = 720, HasSound = false, WaitsForDisplay = false, FrameSeconds = Rules.StepTime });
        EngineBattle? battle = null;
        var result = new Measurement();
        window.FrameShown += () =>
        {
            if (!result.Note(battle!))
                window.Close();
        };
        window.Run(() => battle = new EngineBattle(runtime, isShown: true));
        return result;
    }

    private static Measurement ShowPlain()
    {
        var result = new Measurement();
        using var window = new PlainWindow(result);
        window.Run();
        return result;
    }

    /// <summary>Both in turn, so that whatever else the machine does falls on both; the best round of each counts.</summary>
    private static void Compare()
    {
        var (plain, engine) = (new List<Measurement>(), new List<Measurement>());
        for (var round = 0; round < Rounds; round++)
        {
            plain.Add(Measurement.Of(new PlainBattle()));
            engine.Add(PlayOnEngine());
        }
        Console.WriteLine("                 median    99th   allocated   hits on monsters, walls; sightings");
        Print("library alone", plain);
        Print("engine", engine);
        Console.WriteLine($"ratio            {engine.Min(one => one.Median) / plain.Min(one => one.Median):0.00}");
    }

    /// <summary>One battle and ten side by side, in turn.</summary>
    private static void CompareTen()
    {
        var rounds = Enumerable.Range(0, Rounds)
            .Select(_ => (Plain: PlayPlain(1), PlainTen: PlayPlain(10), Engine: PlayOnEngine(1), EngineTen: PlayOnEngine(10)))
            .ToList();
        Console.WriteLine("                    one       ten");
        Print("library alone", rounds.Min(round => round.Plain), rounds.Min(round => round.PlainTen));
        Print("engine", rounds.Min(round => round.Engine), rounds.Min(round => round.EngineTen));

        static double PlayPlain(int count) => Measurement.Of(SideBySide.Plain(count)).Median;

        static double PlayOnEngine(int count)
        {
            using var runtime = new Runtime();
            return Measurement.Of(SideBySide.OnEngine(runtime, count)).Median;
        }

        static void Print(string name, double one, double ten) =>
            Console.WriteLine($"{name,-14} {one,6:0.000} ms {ten,6:0.000} ms   {ten / one:0.0} times");
    }

    private static void Print(string name, List<Measurement> rounds)
    {
        var (monsters, walls, sightings) = rounds[0].Work;
        Console.WriteLine(
            $"{name,-14} {rounds.Min(one => one.Median),6:0.000} ms {rounds.Min(one => one.Slowest),5:0.000} ms {rounds.Min(one => one.AllocatedBytes),6} B"
            + $"   {monsters} {walls} {sightings}");
    }

    /// <summary>The lines that a comparison with other engines reads.</summary>
    private static void PrintFrames(Measurement battle)
    {
        foreach (var time in battle.Times)
            Console.WriteLine($"frame {time:f4}");
        Console.WriteLine($"allocated {battle.AllocatedBytes}");
        Console.WriteLine($"work {battle.Work.MonsterHits} {battle.Work.WallHits} {battle.Work.Sightings}");
    }
}
