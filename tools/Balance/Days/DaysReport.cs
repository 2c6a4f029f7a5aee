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
        foreach (var habit in Habit.All)
        {
            var lives = Enumerable.Range(1, Players).Select(seed => new Life(habit, seed)).ToList();
            for (var day = 1; day <= days; day++)
            {
                lives.ForEach(life => life.PlayDay());
                if (!shown.Contains(day))
                    continue;
                var middle = lives.OrderBy(life => life.Top).ThenBy(life => life.Has.Power).ElementAt(Players / 2);
                Console.WriteLine($"| {habit.Name} | {day} | {middle.Top} | {middle.Has.Power} | {Curve.Need(Math.Min(Curve.Dungeons, middle.Top + 1))} | {middle.Has.Describe()} |");
            }
            var wall = lives.Select(life => life.Wall).OrderBy(wall => wall.Hours).ElementAt(Players / 2);
            Console.WriteLine($"| | | | | | the longest wall: {wall.Hours:0.0} hours of play before dungeon {wall.Dungeon}; a night of the camp buys {lives.Min(life => life.TrainingsOfNight):0.0} trainings or more |");
        }
    }
}
