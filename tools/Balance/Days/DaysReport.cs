using System.Globalization;

namespace Balance.Days;

/// <summary>Prints how far players come and with what equipment, as the median of many players.</summary>
internal static class DaysReport
{
    private const int Players = 15;

    private static readonly int[] shown = [1, 2, 7, 14, 30, 60, 90, 180, 365];

    public static void Print(int days)
    {
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        Console.WriteLine("| who | day | dungeon | power | the next asks | has |\n|---|---|---|---|---|---|");
        var lives = Habit.All.ToDictionary(habit => habit, habit => Enumerable.Range(1, Players).Select(seed => new Life(habit, seed)).ToList());
        foreach (var (habit, players) in lives)
        {
            for (var day = 1; day <= days; day++)
            {
                players.ForEach(life => life.PlayDay());
                if (!shown.Contains(day))
                    continue;
                var middle = Middle(players, life => (life.Top, life.Has.Power));
                Console.WriteLine($"| {habit.Name} | {day} | {middle.Top} | {middle.Has.Power} | {Curve.Need(Math.Min(Curve.Dungeons, middle.Top + 1))} | {middle.Has.Describe()} |");
            }
            var wall = Middle(players, life => life.Wall.Hours).Wall;
            Console.WriteLine($"| | | | | | the longest wall: {wall.Hours:0.0} hours of play before dungeon {wall.Dungeon}; a night of the camp buys {players.Min(life => life.TrainingsOfNight):0.0} trainings or more |");
        }
        PrintRuns(lives);
    }

    /// <summary>What a run in each area pays to whoever plays an hour a day, what the next door asks for, and which part of that each kind of player has.</summary>
    private static void PrintRuns(Dictionary<Habit, List<Life>> lives)
    {
        Console.WriteLine($"\n| dungeon | a run pays | trainings | power | the next door asks for | {string.Join(" | ", lives.Keys.Select(habit => habit.Name))} |\n|---|---|---|---|---|{string.Concat(lives.Select(_ => "---|"))}");
        for (var d = 4; d < Curve.Dungeons; d += 6)
        {
            var trainings = lives.First(one => one.Key.Minutes == 60).Value.Where(life => life.Cleared.ContainsKey(d)).Select(life => life.Cleared[d]).ToList();
            if (trainings.Count == 0)
                continue;
            var parts = lives.Values.Select(players => players.Where(life => life.Cleared.ContainsKey(d)).Select(life => life.Cleared[d].Power / (double)Curve.Need(d + 1)).ToList());
            Console.WriteLine($"| {d} | {Curve.RunScrap(d)} scrap | {trainings.Average(next => Curve.RunScrap(d) / (double)next.Cost):0.0} "
                + $"| {trainings.Average(next => Curve.RunScrap(d) * next.Gain / (double)next.Cost):0} | {Curve.Need(d + 1) - Curve.Need(d)} more "
                + $"| {string.Join(" | ", parts.Select(all => all.Count > 0 ? $"{all.Average():0.00}" : ""))} |");
        }
    }

    private static Life Middle<T>(List<Life> players, Func<Life, T> by) => players.OrderBy(by).ElementAt(players.Count / 2);
}
